/*
 * Writes each command it receives as a line of text into one list, so a test can compare both the
 * content and the order of the calls. Start() keeps the configuration, whose callback Report()
 * later runs.
 */
#pragma once

#include <thread>

#include "engine/scene/SceneObject.h"
#include "sdk/attribution/AttributionService.h"

/// An attribution service that records its calls, and reports from another thread.
class TestAttribution final : public Qelt::AttributionService {
public:
    bool IsAvailable() const override { return true; }
    std::string Adid() override { return "adid-7"; }
    void SetPaused(bool paused) override { calls.push_back(paused ? "pause" : "resume"); }

    // The host must not be null, because its name becomes part of the recorded line.
    void Start(const Configuration& given, Ref<SceneObject> host) override {
        configuration = given;
        calls.push_back("start " + given.appToken + " in " + host->Name());
    }

    void Track(const std::string& eventToken, const Qelt::TextParameters& parameters) override {
        calls.push_back("track " + eventToken);
        // Extends the line just added, for example to "track abc price=5", so that one event
        // remains one entry.
        for (const auto& [name, value] : parameters) calls.back() += " " + name + "=" + value;
    }

    void AddSessionParameter(Audience audience, const std::string& key, const std::string& value) override {
        calls.push_back("add " + NameOf(audience) + " " + key + "=" + value);
    }

    void RemoveSessionParameter(Audience audience, const std::string& key) override {
        calls.push_back("remove " + NameOf(audience) + " " + key);
    }

    void ResetSessionParameters(Audience audience) override { calls.push_back("reset " + NameOf(audience)); }

    // Needs the callback from Start(). Joining the thread means that the callback has returned
    // when this method returns.
    void Report(const Qelt::AdjustAttributionInfo& report) {
        std::thread(configuration.attributionChanged, report).join();
    }

    Configuration configuration;
    std::vector<std::string> calls;

private:
    static std::string NameOf(Audience audience) { return audience == Audience::Partner ? "partner" : "callback"; }
};
