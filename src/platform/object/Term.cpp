#include "platform/object/Term.h"

void FieldText<Term>::Read(std::string_view text, Term& field, FieldContext&) {
    if (!text.empty() && !Terms::Exists(text)) throw FileError("there is no term \"" + std::string(text) + '"');
    field = Term(std::string(text));
}
