#pragma once

#include "game/core/bus/DataEvent.h"
#include "runtime/base/lists.h"

// A model with an event for each field, without data.
class FieldModel : public Model {
protected:
    // Announces every write, of an equal value too.
    template <class T> void write(T& field, T value, std::string_view type)
    {
        field = std::move(value);
        emit(type);
    }
    // Announces only a change.
    template <class T> void change(T& field, T value, std::string_view type)
    {
        if (changed(field, std::move(value))) emit(type);
    }
};
