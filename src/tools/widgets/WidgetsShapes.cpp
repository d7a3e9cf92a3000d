/*
 * Shows radar charts, tappable polygons and moving objects. `FirstFrame` derives the polygons from
 * the charts and starts the twin's imitation once; each `Toss` then replaces the actions of the
 * coin and the follower, and leaves the twin's action alone. A tap on the polygons is projected to
 * the ground plane and looked up among the registered colliders.
 */
#include "engine/maths/Random.h"
#include "engine/tasks/Task.h"
#include "tools/widgets/WidgetsPage.h"
#include "ui/actions/PathActions.h"
#include "ui/actions/UIActionMgr.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/widgets/pictures/PolygonResponse.h"
#include "ui/widgets/pictures/RadarChart.h"

class WidgetsShapes final : public WidgetsPage {
public:
    static void Describe(Fields& fields) {
        fields.Field("radar", &WidgetsShapes::radar_);
        fields.Field("coin", &WidgetsShapes::coin_);
        fields.Field("follower", &WidgetsShapes::follower_);
        fields.Field("twin", &WidgetsShapes::twin_);
        fields.Field("polygons", &WidgetsShapes::polygons_);
        fields.Operation("Recruit", &WidgetsShapes::Recruit);
        fields.Operation("Toss", &WidgetsShapes::Toss);
    }

private:
    using Polygon = Qelt::UI::PolygonResponseCollider;

    void FirstFrame() override {
        for (const Ref<RadarChart>& shape : polygons_->GetComponentsBelow<RadarChart>(Among::All)) {
            Polygon& polygon = *shape->Owner().GetComponent<Polygon>();
            // Each corner is the chart's point at half the rectangle's size, scaled by the
            // corner's value, so a value of 0.5 puts the corner halfway to the centre. The points
            // are appended, so this must run once for each polygon.
            for (int corner = 0; corner < std::ssize(shape->values); ++corner)
                polygon.UVPoints.push_back(shape->GetPoint(shape->GetRect().Size() / 2, corner) *
                                           shape->values[corner]);
        }
        Qelt::EventTriggerListener::Get(polygons_)->onClick().Add(Bind(this, &WidgetsShapes::NamePolygon));
        Qelt::UIActionMgr::RunAction(twin_, std::make_shared<Qelt::ImitateAction>(follower_));
    }

    void Recruit() {
        // The lower limit of 0.3 keeps each corner away from the centre.
        for (int axis = 0; axis < std::ssize(radar_->values); ++axis)
            radar_->SetValueByIndex(axis, Random::Range(0.3f, 1.0f));
    }

    /// The coin flies to the other side, and `follower_` runs after the coin. `twin_` repeats the movements of
    /// `follower_`.
    void Toss() {
        constexpr float kFlightSeconds = 0.8f;
        constexpr float kPixelsAFrame = 5;
        const Vector3 from = Vector3::FromXY(coin_->GetComponent<UiRect>()->AnchoredPosition());
        // The target depends on the side where the coin is now: from x = 240 it flies to -360, and
        // from -360 back to 240. The peak lies midway, here at x = -60.
        const Vector3 to{from.x < 0 ? 240.0f : -360.0f, -90};
        const Vector3 peak{(from.x + to.x) / 2, 270};
        // Old actions must go first, or an unfinished flight or chase would move the same object
        // along with the new one. A toss during a flight starts from the coin's current position.
        Qelt::UIActionMgr::RemoveTargetAllAction(coin_);
        Qelt::UIActionMgr::RemoveTargetAllAction(follower_);
        Qelt::UIActionMgr::RunAction(coin_, std::make_shared<Qelt::BezirAction>(from, to, peak, kFlightSeconds, false));
        StartTask(RunAfterCoin(kFlightSeconds / 2, kPixelsAFrame));
    }

    // The chase starts at half of the flight, after 0.4 seconds. The loop also stops if the chase
    // is paused, but the catch is reported only if the chase has ended.
    Task RunAfterCoin(float delay, float speed) {
        co_await Wait::Seconds(delay);
        const auto chase = std::make_shared<Qelt::FollowAction>(coin_, speed);
        Qelt::UIActionMgr::RunAction(follower_, chase);
        while (!chase->IsEnd() && !chase->GetPause()) co_await Wait::NextFrame();
        if (chase->IsEnd()) Report("Got the coin");
    }

    void NamePolygon(Ref<SceneObject>, const PointerEvent& event) {
        const auto tapped = polygons_->GetComponent<UiRect>()->ScreenToWorld(event.position, event.pressCamera);
        const Vector2 ground = Polygon::GetPlaneProjectionPoint(tapped.value()).XZ();
        // The result is null if no collider is found at the point.
        const Ref<Polygon> polygon = Qelt::UI::PolygonResponseMgr::GetInstance().GetResponseCollider(ground);
        Report(polygon ? "That is the " + polygon->Owner().Name() : "That is no shape");
    }

    Ref<RadarChart> radar_;
    Ref<SceneObject> coin_;
    Ref<SceneObject> follower_;
    Ref<SceneObject> twin_;
    Ref<SceneObject> polygons_;
};

REGISTER_TYPE(WidgetsShapes);
