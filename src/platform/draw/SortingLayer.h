#pragma once

#include <string_view>

#include "platform/object/FieldText.h"

/// A named level of the picture, from back to front in the order of assets/tables/sorting-layers.txt.
class SortingLayer {
public:
    SortingLayer() = default;
    /// An unknown name is logged and stands for "Default".
    SortingLayer(std::string_view name);
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}

    bool IsSet() const { return level >= 0; }
    /// 0 is the furthest back.
    int Level() const { return level; }
    friend bool operator==(SortingLayer, SortingLayer) = default;

private:
    short level = -1;
};

template <>
struct FieldText<SortingLayer> {
    static void Read(std::string_view text, SortingLayer& field, FieldContext&);
};
