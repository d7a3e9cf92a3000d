#pragma once

#include <string>

#include "engine/tasks/Task.h"

/// Updates the content during a boot: finds the content version and the bundle root, then loads the bundle table and
/// downloads changed bundles. A failure is logged and does not stop the boot. The object must outlive its tasks.
class ResourceBoot {
public:
    /// The two builds differ in how they use a local content server.
    enum class Build { Live, Demo };

    static constexpr char CDNVersionFileName[] = "version.txt";
    /// If this file exists, it contains the address of the content server to use instead of the entrance's.
    static std::string LocalCDNPath();

    explicit ResourceBoot(Build build) : build_(build) {}

    bool skipDownload = false;

    /// Runs all steps. `cdnUrl` is the address of the entrance's content server and ends with "/".
    Task InitVerRes(std::string cdnUrl);
    Task GetLocalVersion();
    Task GetVersion(std::string cdnUrl);
    /// Loads the bundle table with `path` as the bundle root, and downloads changed bundles. If the new config tables
    /// are not usable, returns to the previous content.
    Task LoadRes(std::string path);
    /// Loads only the program's own content, without a server.
    Task LoadShippedRes();
    /// Downloads changed bundles unless `skipDownload`, and shows the progress on the loading screen.
    Task DownloadRes();

private:
    Task Open(std::string path);

    Build build_;
};
