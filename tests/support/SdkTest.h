#pragma once

#include "engine/loop/StartupHook.h"
#include "sdk/device/Foundation.h"
#include "sdk/modules/SDKMgr.h"
#include "sdk/modules/SDKResult.h"
#include "tests/support/EngineTest.h"

/// The engine with the platform modules and their providers, and all debug logs enabled.
class SdkTest : public EngineTest {
protected:
    SdkTest() {
        StartupHook::RunAll(StartupHook::Moment::BeforeFirstScene);
        Zorv::Foundation::SetDebugLogEnableWithClassName("Global", true);
        Qelt::SDKMgr::Init();
        log.Clear();
    }

    /// Replaces the outside service from which `Double` is derived.
    template <class Double>
    static Double& Install() {
        Double::Replace(std::make_unique<Double>());
        return static_cast<Double&>(Double::Current());
    }

    /// Records each answer in `answers`, such as "OK:message" or "Error:message".
    Qelt::SDKResultCallback RecordAnswer() {
        return [this](Qelt::SDKResultCode code, const std::string& msg, const std::any&) {
            answers.push_back((code == Qelt::SDKResultCode::OK ? "OK:" : "Error:") + msg);
        };
    }

    std::vector<std::string> answers;
};
