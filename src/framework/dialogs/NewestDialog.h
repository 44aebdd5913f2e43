#pragma once
class PopupBase;

// The dialog that was shown in this frame or the last one, if there is one. When something has failed since, it may be
// unfinished.
PopupBase* NewestDialog();
