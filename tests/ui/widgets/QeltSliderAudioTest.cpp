/*
 * Drags a volume slider back and forth over the same 40 units and counts the sounds that the audio
 * manager is playing. The slow drag has to stay silent, and the quick one has to start exactly one
 * sound.
 */
#include "ui/widgets/QeltSliderAudio.h"

#include "foundation/audio/AudioManager.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/ShippedSound.h"
#include "tests/support/UiTest.h"

namespace Qelt::UI {
namespace {

using QeltSliderAudioTest = UiTest;

TEST_F(QeltSliderAudioTest, OnlyAQuickDragPlaysTheSound) {
    LoadShippedBundles();
    Show(R"({"name": "Volume", "children": [{"name": "Fill", "components": {"UiRect": {}}}], "components": {
        "UiRect": {"anchors": "Stretch"}, "Image": {}, "QeltSlider": {"fill": "Fill", "value": 0.3},
        "QeltSliderAudio": {"interval": 0.05}, "AudioManager": {}}})");
    // The bundles are loaded first, because the sound comes from the shipped content.
    At<QeltSliderAudio>("Volume")->audioAssetPath = SoundPath("merge");

    Drag({120, 200}, {160, 200}, 10);
    EXPECT_EQ(AudioManager::Instance()->PlayingAudiosCount(), 0);
    Drag({160, 200}, {120, 200}, 1);
    EXPECT_EQ(AudioManager::Instance()->PlayingAudiosCount(), 1);
}

}  // namespace
}  // namespace Qelt::UI
