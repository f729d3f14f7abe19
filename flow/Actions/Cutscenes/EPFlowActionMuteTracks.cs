namespace Weftwright.Logic;

/// <summary>Silences tracks of a cutscene; there is none around any other node.</summary>
public partial class EPFlowActionMuteTracks
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }
}
