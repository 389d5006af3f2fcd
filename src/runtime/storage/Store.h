#pragma once

#include "runtime/base/Value.h"

#include <filesystem>
#include <string_view>

namespace rt {

// Named values that outlast the program, one file for each store in the program's data folder. Lists and records are
// live: changed in place, they are saved so. Functions, classes and other objects aren't kept.
//
// Saved by flush(), when the store is released, when the window loses the focus, and at the program's end.
class Store : public Object {
public:
    // The same name always gives the same store. Throws Error when the store's file can't be read. A damaged file
    // counts as empty.
    static Ref<Store> open(std::string_view name);
    ~Store() override;

    Value get(std::string_view key) const
    {
        auto value = data_->get(key);
        noteLive(value);
        return value;
    }
    void set(std::string_view key, Value value)
    {
        noteLive(value);
        data_->set(key, std::move(value));
        changed_ = true;
    }
    bool has(std::string_view key) const { return data_->has(key); }
    void remove(std::string_view key) { changed_ = data_->remove(key) || changed_; }

    // Whether saving waits for the disk. Clear this for what can be had again, because a power cut may damage the file.
    bool lasting = true;
    // Returns true once the file is written. Throws Error when it can't be written, and leaves the old file as it was.
    // The size is ignored: there is no quota on our own disk.
    bool flush(size_t minimumSize = 0);
    // Does nothing: there are no limits to be set.
    static void openSettings() {}

    // Errors go to the error hook.
    static void saveAll();
    // Counts for the stores that are opened from now on.
    static void setFolder(std::filesystem::path folder);

private:
    explicit Store(std::string_view name);
    void noteLive(const Value& value) const { live_ = live_ || value.list() || value.record(); }

    std::string name_;
    std::filesystem::path path_;
    Ref<Record> data_;
    size_t saved_; // the hash of what the file holds
    bool changed_ = false;
    mutable bool live_ = false; // somebody may change lists or records that he got from the store
};

} // namespace rt
