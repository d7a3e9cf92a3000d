#pragma once

#include "engine/scene/Component.h"

class Selectable;
class Text;

/// Watches the controls among the descendants of its object: plays a sound at each press, and reports each change in
/// the log and in a label, such as "Zoom: 0.50".
class ControlLog final : public Component {
public:
    static void Describe(Fields& fields);

    /// Adds the sound and the reports to `control`. Call this only for controls that are created after this component.
    void Watch(Selectable& control);
    void Report(const std::string& line);

private:
    void WhenCreated() override;
    /// Logs the change of a control. If a control is selected, also shows the change in the label. Does not replace a
    /// line that `Report` has shown in the same frame.
    void Echo(const std::string& report);

    Ref<Text> label_;
    int64_t answerFrame_ = -1;
};
