namespace Weftwright.Logic;

public partial class EPFlowActionPreloadCutscenes
{
    public override void OnEnter()
    {
        base.OnEnter();
        Miss("cutscenes");
        SetToFinish();
    }
}
