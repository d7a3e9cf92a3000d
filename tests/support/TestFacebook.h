#pragma once

#include "engine/loop/Time.h"
#include "sdk/login/FacebookService.h"

/// An account provider with one user, who accepts each login. Its tokens are valid for an hour.
class TestFacebook final : public Qelt::FacebookService {
public:
    static constexpr char kToken[] = "outside-token";
    static constexpr char kUserId[] = "outside-user";

    /// Sets the provider for the rest of the process.
    static TestFacebook& Install() {
        Replace(std::make_unique<TestFacebook>());
        return static_cast<TestFacebook&>(Current());
    }

    bool IsInitialized() const override { return true; }
    Application App() const override { return {.graphAddress = "https://graph.test/"}; }
    bool IsLoggedIn() const override { return loggedIn; }
    void LogOut() override { loggedIn = false; }
    void GraphGet(const std::string&, Completion<Result<Json>> done) override { done(profile); }

    void LogIn(const std::vector<std::string>& permissions, Completion<Result<AccessToken>> done) override {
        logins.push_back(permissions);
        loggedIn = true;
        RefreshAccessToken(done);
    }

    void RefreshAccessToken(Completion<Result<AccessToken>> done) override {
        if (!loggedIn) return done(Failure{"nobody is logged in"});
        done(AccessToken{kToken, DateTime{Time::LocalTicks()}.AddMilliseconds(3'600'000), kUserId});
    }

    Result<Json> profile =
        Json(Json::Members{{"first_name", "Ada"}, {"last_name", "Quill"}, {"email", "ada@mail.test"}});
    bool loggedIn = false;
    /// The permissions that each login requested.
    std::vector<std::vector<std::string>> logins;
};
