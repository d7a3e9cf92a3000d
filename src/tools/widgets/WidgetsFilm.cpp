/*
 * Plays a film and takes pictures of the camera and the screen. Listeners on the player turn its
 * state changes into lines in the log, while the slider is updated by polling the player in every
 * frame. The operations `Play`, `CaptureCamera` and `CaptureScreen` are registered by name in
 * `Describe`.
 */
#include "engine/content/TextAsset.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/layout/AspectFitter.h"
#include "tools/widgets/WidgetsPage.h"
#include "ui/widgets/pictures/QeltVideoPlayer.h"
#include "ui/widgets/pictures/UICapture.h"

class WidgetsFilm final : public WidgetsPage {
public:
    static void Describe(Fields& fields) {
        fields.Field("film", &WidgetsFilm::film_);
        fields.Field("player", &WidgetsFilm::player_);
        fields.Field("progress", &WidgetsFilm::progress_);
        fields.Field("capture", &WidgetsFilm::capture_);
        fields.Field("model", &WidgetsFilm::model_);
        fields.Operation("Play", &WidgetsFilm::Play);
        fields.Operation("CaptureCamera", &WidgetsFilm::CaptureCamera);
        fields.Operation("CaptureScreen", &WidgetsFilm::CaptureScreen);
    }

private:
    void FirstFrame() override {
        // Makes a handler that reports a fixed line. It keeps just the pointer, so `line` must
        // outlive the player's listeners, as a string literal does.
        const auto reporter = [page = Ref(this)](const char* line) { return [page, line] { page->Report(line); }; };
        player_->SetOnStartListener(Bind(this, &WidgetsFilm::ShowScreen));
        player_->SetOnPauseListener(reporter("The film pauses"));
        player_->OnResume = reporter("The film goes on");
        player_->SetOnFinishListener(reporter("The film is over"));

        // Gives the photo the proportions of the screen, because `CaptureCamera` captures a
        // rectangle of the full screen size.
        const Ref<AspectFitter> photo = capture_->Owner().GetComponent<AspectFitter>();
        photo->shape = Screen::Size();
        photo->MarkDirty();
    }

    void EachFrame() override {
        // Maps the time to the range of 0 to 1: 15 seconds of a film of 60 seconds give 0.25.
        progress_->SetValueSilently(Maths::InverseLerp(0, player_->GetVideoDuration(), player_->GetVideoTime()));
    }

    /// Writes the film to a file first, because the player cannot play an asset.
    void Play() {
        // A paused film goes on from here, without writing the file again or starting from the
        // beginning.
        if (player_->Paused()) return player_->Resume();
        const std::filesystem::path file = Folders::Persistent() / "march.ogv";
        // If writing fails, the error is reported and the player is not started.
        if (const Status written = Files::Write(file, film_->Data()); !written) return Report(written.Error());
        player_->Play(file);
    }

    void ShowScreen() {
        player_->Owner().GetComponent<Graphic>()->SetColor(Color::White());
        Report("The film begins");
    }

    /// Adds a model during the capture. Without the model, the picture would be empty, because the main camera does not
    /// see the user interface.
    void CaptureCamera() {
        const Camera& camera = *Camera::Main();
        const Ref<SceneObject> model = SceneObject::Create("Model");
        model->SetPosition(camera.ViewportToWorld({0.5f, 0, 5}));
        model->SetRotation(camera.Owner().Rotation());
        const Rect& bounds = model_->Bounds();
        // An orthographic camera sees 2 * `orthographicSize` units in height, and that times the
        // aspect in width. The smaller ratio makes the whole sprite fit. With size 5, aspect 2 and
        // a sprite of 4 x 5, it is 10 * min(0.5, 0.2) = 2, so the sprite becomes 8 x 10 in a view
        // of 20 x 10.
        const float scale = 2 * camera.orthographicSize * std::min(camera.Aspect() / bounds.width, 1 / bounds.height);
        model->SetLocalScale(Vector3::One() * scale);
        model->AddComponent<SpriteRenderer>()->sprite = model_;
        capture_->CaptureFrame(Rect::FromMinSize({}, Screen::Size()));
        capture_->Owner().GetComponent<Graphic>()->SetColor(Color::White());
        // The model must exist until the capture is done, and is removed at once so that it does
        // not stay in the scene.
        DestroyNow(model);
    }

    void CaptureScreen() {
        const auto saved = capture_->CaptureScreenUI({});
        Report(saved ? "Saved as " + std::filesystem::path(saved->fileName).filename().string() : saved.Error());
    }

    Ref<TextAsset> film_;
    Ref<Qelt::UI::QeltVideoPlayer> player_;
    Ref<Slider> progress_;
    Ref<Qelt::UI::UICapture> capture_;
    Ref<Sprite> model_;
};

REGISTER_TYPE(WidgetsFilm);
