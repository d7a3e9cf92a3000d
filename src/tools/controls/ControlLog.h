#pragma once

#include "engine/scene/Component.h"

class Selectable;
class Text;

/// Plays a sound when a control below it is pressed, and reports each change in the log and in a label, such as "Zoom:
/// 0.50".
class ControlLog final : public Component {
public:
    static void Describe(Fields& fields);

    /// Adds the sound and the reports to `control`. Call this only for controls that are created after this component.
    void Watch(Selectable& control);
    void Report(const std::string& line);

private:
    void WhenCreated() override;
    /// Logs the change of a control. Also shows it in the label, unless `Report` was called in the same frame or no
    /// control has been touched yet.
    void Echo(const std::string& report);

    Ref<Text> label_;
    int64_t answerFrame_ = -1;
};
