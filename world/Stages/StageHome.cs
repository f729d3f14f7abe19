using Halvor.Rendering;

namespace Orvex;

/// <summary>A stage with homes: what is chosen in one is outlined.</summary>
public abstract class StageHome(EStageType eStage) : StageWithCamera(eStage)
{
    public override void OnEnterStage(int toSceneID)
    {
        base.OnEnterStage(toSceneID);
        Outline(true);
    }

    public override void OnLeaveStage()
    {
        Outline(false);
        base.OnLeaveStage();
    }

    static void Outline(bool on) => ZHomeOutlinePass.Instance?.EnablePostOutline = on;
}
