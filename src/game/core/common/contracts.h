#pragma once

#include "game/core/bus/DataEvent.h"

class IPoolManager;

// One layer of a figure, or an icon.
struct ILayerInfo {
    virtual ~ILayerInfo() = default;
    virtual int templateId() const = 0;
    // Path or number of the figure's art.
    virtual std::string picPath() const = 0;
    virtual std::string iconPath() const = 0;
    virtual int getTotalFrames(std::string_view layerType) const = 0;
};

// Base of the template records of items, skills, buffs, mounts and characters.
class LayerInfo : public ILayerInfo {
public:
    int templateId() const override { return templateId_; }
    void setTemplateId(int id) { templateId_ = id; }
    // Returns "null" until a path was set: the paths of art files are built from this text.
    std::string picPath() const override { return picPath_; }
    void setPicPath(std::string path) { picPath_ = std::move(path); }
    std::string iconPath() const override { return iconPath_; }
    void setIconPath(std::string path) { iconPath_ = std::move(path); }
    int getTotalFrames(std::string_view layerType) const override { return layerType == "scenePlayer" ? 80 : 0; }

private:
    int templateId_ = 0;
    std::string picPath_ = "null";
    std::string iconPath_;
};

class CharacterActionInfo;

// The data from which a figure is drawn. A class with this contract must also be a Model, and announces its changes.
// Use Held<> to keep such data.
struct ICharacterInfo {
    virtual ~ICharacterInfo() = default;
    Model& model() { return dynamic_cast<Model&>(*this); }

    // The user id of players, a template or object id otherwise.
    virtual int64_t characterId() const = 0;
    // Ids of the layers; of a player: clothes, weapon, mount, wing, fashion clothes, fashion weapon.
    virtual const std::vector<int>& style() const = 0;
    virtual int getSex() const = 0;
    virtual int getCareer() const = 0;
    virtual bool getMounts() const = 0;
    virtual int getPicWidth(std::string_view layerType) const = 0;
    virtual int getPicHeight(std::string_view layerType) const = 0;
    virtual const ILayerInfo* getLayerInfoById(int id) const = 0;
    // Returns the layer that is drawn when another one is missing.
    virtual const ILayerInfo* getDefaultLayer(int category) const = 0;
    // Returns the action that the figure shows when it is idle.
    virtual Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const = 0;
};

// Identifies a player. The id alone isn't enough, because players of two operators may have the same one.
struct IComparable {
    virtual ~IComparable() = default;
    virtual int64_t digiId() const = 0;
    virtual const std::string& stringId() const = 0;
    bool isSame(const IComparable* other) const
    {
        return other && other->digiId() == digiId() && other->stringId() == stringId();
    }
};

// An object that a pool hands out and takes back.
struct IPoolObj : virtual IDispose {
    virtual void setManager(IPoolManager* pool) = 0;
    // Prepares the object for a new use. `param` is what the user gave to the pool.
    virtual void reset(const Value& param) = 0;
    // Gives itself back to its pool.
    virtual void collect() = 0;
    // Called when the pool itself ends.
    virtual void poolDispose() = 0;
};

// Kinds of downloads, for a decoder.
namespace DecodeType {

enum : int { NONE = 0, CLIENT_DECODE = 1, RESOURCE_DECODE = 2, CONFIG_DECODE = 3 };

} // namespace DecodeType

// Decodes downloaded files. Whoever starts the game may bring a decoder along.
class IDecode : public Object {
public:
    virtual Bytes decode(const Bytes& bytes, int type) = 0;
};
