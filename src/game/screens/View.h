#pragma once

#include "engine/maths/Color.h"
#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

namespace UI {

/// The colours of text on paper.
inline constexpr Color kInk = Color32{0x22, 0x30, 0x4A}.ToColor();
inline constexpr Color kSoftInk = Color32{0x6A, 0x7A, 0x97}.ToColor();

/// An object of a screen's template, and what screens do with one:
///
///     view["Root/Gold/Text"].SetText("1.5K");
///
/// Using one whose object is missing throws, except for `OnClick`, which warns.
class View {
public:
    View(Ref<SceneObject> object = nullptr) : object_(object) {}

    /// By its exact path, or else with each name at any depth.
    View operator[](std::string_view path) const;

    explicit operator bool() const { return static_cast<bool>(object_); }
    const Ref<SceneObject>& Object() const { return object_; }
    SceneObject* operator->() const { return &*object_; }
    template <class T>
    Ref<T> Get() const {
        return object_->GetComponent<T>();
    }

    void Show(bool shown = true) const { object_->SetActive(shown); }
    void Hide() const { Show(false); }
    void SetText(std::string text) const;
    void SetNumber(int64_t number) const { SetText(std::to_string(number)); }
    /// Colours the object's image or text.
    void SetColor(Color color) const;
    void SetSprite(const std::string& atlas, const std::string& sprite) const;
    /// A state of its animator, whose first pose it takes at once.
    void Play(const std::string& state) const;
    void OnClick(Callback<> handler) const;

private:
    Ref<SceneObject> object_;
};

}  // namespace UI
