#pragma once

#include <string>

#include "engine/scene/Component.h"

class CanvasScaler;
class Image;
class Slider;
class Text;

/// The loading screen. There is at most one loading screen: a new one replaces the old one. The static functions use
/// the current loading screen. If there is none, they do nothing, except `Reload`. Progress is a value from 0 to 100.
class LogoLoading final : public Component {
public:
    static void Describe(Fields& fields);

    /// An empty `label` keeps the old text. The progress bar is only visible if `issinglelogo` is true.
    static void ShowLoading(float progress, const std::string& label, bool issinglelogo);
    static void UpdateLoading(float progress, const std::string& label);
    static std::string Label();
    static float Progress();
    static void SetProgress(float progress);
    static void ToggleNetworkErrorMark(bool show);
    static void HideLoading(bool isDestory);
    /// Replaces the loading screen by a downloaded one from the persistent folder. Logs an error if this fails.
    static void Reload();

    void LoadingShow();
    /// If `isDestory` is true, the loading screen is destroyed one second later.
    void LoadingHide(bool isDestory);
    /// Scales the layout by the screen's width, and on wide screens partly by its height.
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
