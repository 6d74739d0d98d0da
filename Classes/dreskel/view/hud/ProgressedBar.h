#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/EnableableStateObject.h"
#include "muvex/model/state/ProgressedObject.h"
#include "muvex/model/state/ReloadableStateObject.h"

namespace dreskel {

// A bar that is as long as its progress. Subclasses give it a picture and its length at a progress of 1.
class ProgressedBar : public muvex::ScreenObject,
                      public muvex::ProgressedObject,
                      public muvex::ReloadableStateObject,
                      public muvex::EnableableStateObject {
public:
    virtual void initBar();  // once
    void reloadState() override;
    void setProgress(float progress) override;
    float getProgress() override { return progress_; }

protected:
    virtual void updateBar() { bar_->setScaleX(progress_ * fullScaleX_); }

    muvex::AtomicRef<engine::Sprite*> bar_;
    float fullScaleX_ = 0;

private:
    float progress_ = 0;
};

}  // namespace dreskel
