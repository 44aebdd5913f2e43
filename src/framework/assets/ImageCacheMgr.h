#pragma once

// Fetches pictures into the file cache before a screen needs them.
namespace UI::ImageCacheMgr {
void LoadCache();          // the speakers of the tutorial, once
void StartLoadCacheGear(); // a few pieces of gear at a time, until all are there
}
namespace ImageCacheMgr = UI::ImageCacheMgr;
