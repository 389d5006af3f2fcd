#pragma once

#include "game/core/bus/DataEvent.h"
#include "runtime/base/lists.h"

// A model that has an event without data for each field.
class FieldModel : public Model {
protected:
    // Stores the value and emits the event, even if the value is the same.
    template <class T> void write(T& field, T value, std::string_view type)
    {
        field = std::move(value);
        emit(type);
    }
    // Stores the value, and emits the event only if the value has changed.
    template <class T> void change(T& field, T value, std::string_view type)
    {
        if (changed(field, std::move(value))) emit(type);
    }
};
