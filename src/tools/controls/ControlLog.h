#pragma once

#include "engine/scene/Component.h"

class Selectable;
class Text;

/// Gives the controls below it a sound at each press, and tells what they report in the log and in a label:
/// "Zoom: 0.50".
class ControlLog final : public Component {
public:
    static void Describe(Fields& fields);

    /// For a control that is made later; those that are there at the start are watched already.
    void Watch(Selectable& control);
    void Tell(const std::string& line);

private:
    void WhenCreated() override;
    /// Tells what a control reports. It leaves the label to whoever answers the press in the same frame, and to the
    /// scene's greeting while nobody has touched a control.
    void Echo(const std::string& report);

    Ref<Text> label_;
    int64_t answerFrame_ = -1;
};
