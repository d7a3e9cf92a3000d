/*
 * Lets tabs choose the hour of the day and the number of coloured lights, and a toggle fly the
 * camera in and out. A task polls the hour tabs and moves the light one neighbouring hour at a
 * time, while the frame update compares the chosen light tab with the length of the linked light
 * list. The first frame must copy the full light list and the camera's position before anything
 * changes them, because later steps restore from these copies.
 */
#include <algorithm>

#include "base/Format.h"
#include "engine/animation/Tween.h"
#include "engine/graphics/Light.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "engine/ui/controls/Toggle.h"
#include "rendering/night/LightConnectPBRShader.h"
#include "rendering/night/LightingMgr.h"
#include "rendering/night/LightingUpdater.h"
#include "tools/controls/ControlLog.h"

class DayAndNightScene final : public Component {
public:
    /// The light at one time of day.
    struct Hour {
        static void Describe(Fields& fields) {
            fields.Field("name", &Hour::name);
            fields.Field("ambient", &Hour::ambient);
            fields.Field("sunColor", &Hour::sunColor);
            fields.Field("sunIntensity", &Hour::sunIntensity);
            fields.Field("sunAngles", &Hour::sunAngles);
            fields.Field("lampsBurn", &Hour::lampsBurn);
        }

        std::string name;
        Color ambient;
        Color sunColor;
        float sunIntensity = 0;
        Vector3 sunAngles;
        bool lampsBurn = false;
    };

    static void Describe(Fields& fields) {
        fields.Field("log", &DayAndNightScene::log_);
        fields.Field("sky", &DayAndNightScene::sky_);
        fields.Field("hours", &DayAndNightScene::hours_);
        fields.Field("hourTabs", &DayAndNightScene::hourTabs_);
        fields.Field("link", &DayAndNightScene::link_);
        fields.Field("lightTabs", &DayAndNightScene::lightTabs_);
        fields.Field("closeUp", &DayAndNightScene::closeUp_);
        fields.Field("camera", &DayAndNightScene::camera_);
        fields.Field("closePosition", &DayAndNightScene::closePosition_);
    }

private:
    static constexpr float kBlendSeconds = 1.5f;
    static constexpr float kFlightSeconds = 0.6f;

    static Qelt::Light::LightingMgr& Lighting() { return Qelt::Light::LightingMgr::GetInstance(); }

    // Returns the index of the first tab that is on, which the callers use directly as an hour's
    // index or as a number of lights. If no tab is on, the result is the number of tabs, one past
    // the last valid index.
    static int ChosenIn(const SceneObject& tabs) {
        const std::vector<Ref<Toggle>> all = tabs.GetComponentsBelow<Toggle>(Among::All);
        return static_cast<int>(std::ranges::find_if(all, [](const Ref<Toggle>& tab) { return tab->IsOn(); }) -
                                all.begin());
    }

    void FirstFrame() override {
        colouredLights_ = link_->lights;
        farPosition_ = camera_->Position();
        closeUp_->onValueChanged.Add(Bind(this, &DayAndNightScene::Fly));
        // Sets the light of hour 0, the index at which `FollowHourTabs` begins, so that its first
        // blend starts from the light on the screen. There must be at least one hour, as `at`
        // throws otherwise.
        Blend(hours_.at(0), hours_.at(0), 0);
        StartTask(FollowHourTabs());
    }

    void EachFrame() override {
        // The length of the linked list doubles as the record of the current choice, so the lights
        // are relinked only when the tab changes.
        if (const size_t count = ChosenIn(*lightTabs_); count != link_->lights.size()) LinkLights(count);
    }

    /// Whenever the user selects another hour, blends the light to that hour, through all hours in between.
    Task FollowHourTabs() {
        for (int hour = 0;;) {
            // Waits before the check, so that `continue` also passes through here. Otherwise, the
            // loop would spin without giving control back while the choice stays the same.
            co_await Wait::NextFrame();
            const int chosen = ChosenIn(*hourTabs_);
            if (chosen == hour) continue;
            // Moves `hour` one step towards the choice and keeps the old value in `from`. If tab 2
            // is chosen at hour 0, the loop blends from 0 to 1 and then from 1 to 2. The tabs are
            // read again between the steps, so a new choice can reverse the direction on the way.
            const int from = std::exchange(hour, chosen > hour ? hour + 1 : hour - 1);
            Blend(hours_.at(from), hours_.at(hour), kBlendSeconds);
            while (Lighting().LightingUpdater->IsLightUpdating) co_await Wait::NextFrame();
            log_->Report(Format("It is {0}", hours_[hour].name));
        }
    }

    void Blend(const Hour& from, const Hour& to, float seconds) {
        Lighting().UpdateLighting(from.ambient, from.sunColor, from.sunIntensity, to.ambient, to.sunColor,
                                  to.sunIntensity, seconds, /*timeDelta=*/0);
        // The lamps switch when the blend starts, not when it ends.
        Lighting().EnableNight(to.lampsBurn);
        // The lambda holds copies of the angles, because the tween outlives this call and the
        // references to the hours.
        Tween::Start(sky_, seconds, [sky = sky_, start = from.sunAngles, end = to.sunAngles](float share) {
            sky->SetEulerAngles(Mix(start, end, share));
        });
    }

    // Rebuilds the list while the link is disabled. The list grows inside the loop: with three
    // lights and a `count` of 2, the first two are added, and the third finds a size of 2 and is
    // switched off.
    void LinkLights(size_t count) {
        link_->SetEnabled(false);
        link_->lights.clear();
        for (const Ref<Light>& light : colouredLights_) {
            const bool shines = link_->lights.size() < count;
            light->Owner().SetActive(shines);
            if (shines) link_->lights.push_back(light);
        }
        link_->SetEnabled(true);
    }

    // Ends the running flight first, so that two tweens do not pull the camera in different
    // directions.
    void Fly(bool close) {
        flight_.Kill();
        flight_ = Tween::Move(camera_, close ? closePosition_ : farPosition_, kFlightSeconds);
    }

    Ref<ControlLog> log_;
    /// The sun is attached to this object and moves around the hamlet with it.
    Ref<SceneObject> sky_;
    /// Each hour has a tab, in the same order.
    std::vector<Hour> hours_;
    Ref<SceneObject> hourTabs_;

    /// The first tab switches off all coloured lights. The second tab switches on one light, the third two, and so on.
    Ref<SceneObject> lightTabs_;
    Ref<LightConnectPBRShader> link_;
    // All lights in their original order, because `link_->lights` is cut down to the chosen ones.
    std::vector<Ref<Light>> colouredLights_;

    Ref<Toggle> closeUp_;
    Ref<SceneObject> camera_;
    Vector3 closePosition_;
    Vector3 farPosition_;
    Tween flight_;
};

REGISTER_TYPE(DayAndNightScene);
