#pragma once

/// Makes the content of the build available to `ResourceMgr`, like a start of the game but without running frames.
void LoadShippedBundles();

/// Calls `LoadShippedBundles` and opens all bundles, so that `Content` finds each asset and the templates of a test can
/// refer to them.
void OpenShippedBundles();
