#pragma once

#include "platform/object/FieldText.h"
#include "platform/text/Terms.h"

/// A component's field that names a term.
struct Term {
    std::string name;

    Term() = default;
    Term(std::string newName) : name(std::move(newName)) {}
    Term(const char* newName) : name(newName) {}

    explicit operator bool() const { return !name.empty(); }
    const std::string& Text() const { return Terms::Find(name); }
};

/// An unknown term is an error.
template <>
struct FieldText<Term> {
    static void Read(std::string_view text, Term& field, FieldContext&);
};
