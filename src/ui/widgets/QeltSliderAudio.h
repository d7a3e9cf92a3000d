#pragma once

#include "ui/widgets/QeltSlider.h"

namespace Qelt::UI {

/// Plays a sound while the `QeltSlider` on its object is dragged quickly.
class QeltSliderAudio : public Component {
public:
    static void Describe(Fields& fields);

    /// The sound plays if one drag event changes the value by more than this.
    float interval = 0;
    std::string audioAssetPath;

protected:
    void FirstFrame() override;

private:
    void OnDragged();

    Ref<QeltSlider> slider_;
    float valueBefore_ = 0;
};

}  // namespace Qelt::UI
