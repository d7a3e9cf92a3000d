#pragma once

#include "developer/overlay/panels/Counters.h"
#include "engine/ui/graphics/Text.h"

// Panels that show a value and update it in every frame.
namespace Qelt::TechArtTool {

class FigurePanel : public Component {
public:
    static void Describe(Fields& fields);

    Ref<Text> txtValue;
};

/// Shows a value and its maximum: "12 / 45".
class SharePanel : public FigurePanel {
public:
    static void Describe(Fields& fields);

    Ref<Text> txtVaslueMax;

protected:
    void Show(std::string value, const std::string& max);
};

/// Shows the frame rate and the frame rate limit. Without a limit, shows -1 as the limit.
class UIDebugFPS final : public SharePanel {
    void FirstFrame() override;
    void EachFrame() override;

    Ref<FPSCounter> fps;
};

/// Shows how many of the map's renderers are visible, and how many there are in total.
class UIDebugDrawCall final : public SharePanel {
    void FirstFrame() override;
    void EachFrame() override;

    Ref<DrawCallCounter> drawCall;
};

class UIDebugCameraHeight final : public SharePanel {
public:
    static void Describe(Fields& fields);

    Ref<Text> txtCurrentLOD;

private:
    void EachFrame() override;
};

class UIDebugIP final : public FigurePanel {
public:
    /// Blocks until the host name is resolved. The panel itself looks up the address in the background.
    static std::string GetIpAddress();

private:
    void FirstFrame() override;
    void EachFrame() override { txtValue->SetText(m_Ip); }
    Task FindAddress();

    std::string m_Ip;
};

class UIDebugPing final : public FigurePanel {
    void EachFrame() override;
};

class UIDebugVersion final : public FigurePanel {
    void EachFrame() override;
};

class UIDebugServer final : public FigurePanel {
    void EachFrame() override;
};

/// Shows the field of view of the camera that is drawn first.
class UIDebugFov final : public FigurePanel {
    void EachFrame() override;
};

}  // namespace Qelt::TechArtTool
