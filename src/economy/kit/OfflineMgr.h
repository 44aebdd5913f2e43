#pragma once

// Play without an account: a local guest, whom the queue registers at the backend when it can.
namespace OfflineMgr {
void SetOnline();
void SetOffline();
void ChangeOfflineMode(int mode); // 1 online, 0 offline
void GiveFirstHero();
void InitData(); // a new guest in place of whoever was here
}
