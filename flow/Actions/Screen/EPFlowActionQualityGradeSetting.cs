/*
 * Asks scripts to open the quality grade setting and finishes without waiting for it.
 */
using Orvex;

namespace Weftwright.Logic;

public partial class EPFlowActionQualityGradeSetting
{
    public override void OnEnter()
    {
        base.OnEnter();
        CallLuaBridge.SendEvent(LuaEventDefine.OPEN_QUALITY_GRADE_SETTING_POPPUP_VIEW);
        SetToFinish();
    }
}
