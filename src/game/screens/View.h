#pragma once

#include "base/Guard.h"
#include "engine/maths/Color.h"
#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

namespace UI {

/// The text colours for light backgrounds.
inline constexpr Color kInk = Color32{0x22, 0x30, 0x4A}.ToColor();
inline constexpr Color kSoftInk = Color32{0x6A, 0x7A, 0x97}.ToColor();

/// A reference to an object of a screen's template, with short functions to change it:
///
///     view["Root/Gold/Text"].SetText("1.5K");
///
/// If the object is missing, `OnClick` only logs a warning, and the index operator logs an error and returns an empty
/// view. The functions from `Show` to `Play` log an error and do nothing if the object or its component is missing. All
/// other functions that use the object throw.
class View {
public:
    View(Ref<SceneObject> object = nullptr) : object_(object) {}

    /// Finds a descendant by its path. If no object has exactly this path, each name of the path may be at any depth
    /// below the previous name. Returns an empty view if nothing is found.
    View operator[](std::string_view path) const;

    explicit operator bool() const { return static_cast<bool>(object_); }
    const Ref<SceneObject>& Object() const { return object_; }
    SceneObject* operator->() const { return &*object_; }
    template <class T>
    Ref<T> Get() const {
        return object_->GetComponent<T>();
    }

    void Show(bool shown = true) const {
        Guard([&] { object_->SetActive(shown); });
    }
    void Hide() const { Show(false); }
    void SetText(std::string text) const;
    void SetNumber(int64_t number) const { SetText(std::to_string(number)); }
    /// Sets the colour of the object's image or text.
    void SetColor(Color color) const;
    void SetSprite(const std::string& atlas, const std::string& sprite) const;
    /// Plays a state of the object's animator and applies its first pose at once.
    void Play(const std::string& state) const;
    void OnClick(Callback<> handler) const;

private:
    Ref<SceneObject> object_;
};

}  // namespace UI
