#pragma once

#include <string>

#include "engine/tasks/Task.h"

/// Downloads changed content during a boot: finds the newest version on the content server, loads the manifest (the
/// list of all bundles), and downloads changed bundles. A failure is logged and does not stop the boot. The object must
/// outlive its tasks.
class ResourceBoot {
public:
    /// The builds differ only if the file `LocalCDNPath` exists. For `Live`, the address in the file must end with "/",
    /// and no bundles are downloaded. For `Demo`, the address must not end with "/".
    enum class Build { Live, Demo };

    static constexpr char CDNVersionFileName[] = "version.txt";
    /// If this file exists, it contains the address of a content server, which replaces the address from the entrance
    /// service.
    static std::string LocalCDNPath();

    explicit ResourceBoot(Build build) : build_(build) {}

    bool skipDownload = false;

    /// Runs all steps. `cdnUrl` is the content server's address from the entrance service and ends with "/".
    Task InitVerRes(std::string cdnUrl);
    Task GetLocalVersion();
    Task GetVersion(std::string cdnUrl);
    /// Loads the manifest from the address `path`, and downloads changed bundles. If the new config tables are not
    /// usable, uses the content that `Bundles::KeepContent` saved last. If no content was saved, uses the content that
    /// ships with the program.
    Task LoadRes(std::string path);
    /// Loads only the content that ships with the program, without a server.
    Task LoadShippedRes();
    /// Downloads changed bundles unless `skipDownload`, and shows the progress on the loading screen.
    Task DownloadRes();

private:
    Task Open(std::string path);

    Build build_;
};
