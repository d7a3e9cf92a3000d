#pragma once

#include <string>

#include "engine/scene/Component.h"

class CanvasScaler;
class Image;
class Slider;
class Text;

/// The loading screen. One exists at a time, a new one replacing the old; the static operations address it and do
/// nothing while there is none. Progress runs from 0 to 100.
class LogoLoading final : public Component {
public:
    static void Describe(Fields& fields);

    /// An empty label keeps the old one. The bar shows only with `issinglelogo`.
    static void ShowLoading(float progress, const std::string& label, bool issinglelogo);
    static void UpdateLoading(float progress, const std::string& label);
    static std::string Label();
    static float Progress();
    static void SetProgress(float progress);
    static void ToggleNetworkErrorMark(bool show);
    static void HideLoading(bool isDestory);
    /// Replaces the screen by the one that a download left in the persistent folder. A failure is logged.
    static void Reload();

    void LoadingShow();
    /// With `isDestory` the screen is also removed, a second later.
    void LoadingHide(bool isDestory);
    /// Keeps the layout's width on narrow screens and gives way towards its height on wider ones.
    void CanvasScaler();

    void WhenCreated() override;
    void WhenResized() override { CanvasScaler(); }

private:
    Ref<::CanvasScaler> scaler_;
    Ref<Image> background_;
    Ref<Slider> slider_;
    Ref<Text> label_;
    Ref<Text> version_;
    Ref<SceneObject> networkErrorMark_;
};
