#pragma once

#include "engine/loop/StartupHook.h"
#include "sdk/device/Foundation.h"
#include "sdk/modules/SDKMgr.h"
#include "sdk/modules/SDKResult.h"
#include "tests/support/EngineTest.h"

/// The engine with the platform modules and providers started, and every debug log on.
class SdkTest : public EngineTest {
protected:
    SdkTest() {
        StartupHook::RunAll(StartupHook::Moment::BeforeFirstScene);
        Zorv::Foundation::SetDebugLogEnableWithClassName("Global", true);
        Qelt::SDKMgr::Init();
        log.Clear();
    }

    /// Puts a double in the place of the outside service that it is derived from.
    template <class Double>
    static Double& Install() {
        Double::Replace(std::make_unique<Double>());
        return static_cast<Double&>(Double::Current());
    }

    /// Notes each answer in `answers`, as "OK" or "Error", a colon and the message.
    Qelt::SDKResultCallback NoteAnswer() {
        return [this](Qelt::SDKResultCode code, const std::string& msg, const std::any&) {
            answers.push_back((code == Qelt::SDKResultCode::OK ? "OK:" : "Error:") + msg);
        };
    }

    std::vector<std::string> answers;
};
