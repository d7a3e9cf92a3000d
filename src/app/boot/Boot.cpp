/*
 * Runs the base services without Main: they are initialized when the component is created, so they
 * are ready before the first frame starts the resource task, which uses the configured CDN
 * address.
 */
#include "app/boot/Boot.h"

#include "core/tasks/ThreadMgr.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "foundation/frame/NTimer.h"
#include "ui/input/InputMgr.h"
#include "ui/root/UIMgr.h"

REGISTER_TYPE(Boot);

void Boot::WhenCreated() {
    Owner().SurviveSceneLoads();
    Qelt::ThreadMgr::Init();
    Qelt::FrameUpdateMgr::Init();
    Qelt::NTimer::Init();
    Qelt::UIMgr::Initialize();
    Qelt::InputMgr::Init();
}

void Boot::FirstFrame() { StartTask(resources_.InitVerRes(ResourceBoot::ConfiguredCdnUrl())); }

void Boot::EachFrame() {
    Qelt::ThreadMgr::FixedUpdate();
    // Input comes before the frame updates, so their callbacks work with the input of the same
    // frame.
    Qelt::InputMgr::Update();
    Qelt::FrameUpdateMgr::RenderingUpdate(Time::Delta());
    Qelt::FrameUpdateMgr::FixedUpdate(Time::Delta());
}

void Boot::LateInFrame() { Qelt::FrameUpdateMgr::LateUpdate(Time::Delta()); }
