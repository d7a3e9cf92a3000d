#pragma once

#include "developer/overlay/panels/Counters.h"
#include "engine/ui/graphics/Text.h"

// The panels that show a figure, anew in every frame.
namespace Qelt::TechArtTool {

class FigurePanel : public Component {
public:
    static void Describe(Fields& fields);

    Ref<Text> txtValue;
};

/// A figure and what it is measured against: "12 / 45".
class SharePanel : public FigurePanel {
public:
    static void Describe(Fields& fields);

    Ref<Text> txtVaslueMax;

protected:
    void Show(std::string value, const std::string& max);
};

/// Shows the frame rate against the frame cap, which reads -1 where there is none.
class UIDebugFPS final : public SharePanel {
    void FirstFrame() override;
    void EachFrame() override;

    Ref<FPSCounter> fps;
};

/// Shows how many of the map's renderers are seen, against all of them.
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
    /// Blocks while the resolver works, so the panel asks in the background.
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

/// Shows the field of view of the enabled camera that draws first.
class UIDebugFov final : public FigurePanel {
    void EachFrame() override;
};

}  // namespace Qelt::TechArtTool
