#pragma once

#include "platform/store/Store.h"

/// One line for each stored value makes its reader and its writer. What isn't stored reads as 0, an empty text or off.

#define STORED_INT(Getter, Setter, key)     \
    inline int Getter() {                   \
        return Store::Player().GetInt(key); \
    }                                       \
    inline void Setter(int value) {         \
        Store::Player().SetInt(key, value); \
    }

#define STORED_FLOAT(Getter, Setter, key)     \
    inline float Getter() {                   \
        return Store::Player().GetFloat(key); \
    }                                         \
    inline void Setter(float value) {         \
        Store::Player().SetFloat(key, value); \
    }

#define STORED_TEXT(Getter, Setter, key)         \
    inline std::string Getter() {                \
        return Store::Player().GetText(key);     \
    }                                            \
    inline void Setter(std::string_view value) { \
        Store::Player().SetText(key, value);     \
    }

/// On when 1 is stored.
#define STORED_SWITCH(Getter, Setter, key)       \
    inline bool Getter() {                       \
        return Store::Player().GetInt(key) == 1; \
    }                                            \
    inline void Setter(bool on) {                \
        Store::Player().SetInt(key, on ? 1 : 0); \
    }

/// On when anything but 0 is stored.
#define STORED_NOT_ZERO(Getter, Setter, key)     \
    inline bool Getter() {                       \
        return Store::Player().GetInt(key) != 0; \
    }                                            \
    inline void Setter(bool on) {                \
        Store::Player().SetInt(key, on ? 1 : 0); \
    }

/// Off until it is set once.
#define STORED_ONCE(Getter, Setter, key)         \
    inline bool Getter() {                       \
        return Store::Player().GetInt(key) == 1; \
    }                                            \
    inline void Setter() {                       \
        Store::Player().SetInt(key, 1);          \
    }

/// On when the key is there, whatever its value; never goes off again.
#define STORED_FLAG(Getter, Setter, key) \
    inline bool Getter() {               \
        return Store::Player().Has(key); \
    }                                    \
    inline void Setter() {               \
        Store::Player().SetInt(key, 1);  \
    }

/// A step of the player's way, under its own name.
#define STORED_STEP(Name) STORED_FLAG(Get##Name, Set##Name, "UserInfo." #Name)
