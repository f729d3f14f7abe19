namespace Orvex.ZUi;

/// <summary>Marks what authors alone should see, and complains when a running game has it.</summary>
public sealed class ZUIPreviewTmpletItemComp : VeltBehaviour
{
    protected override void Awake() => ZDebug.LogError("运行时不能预设中不能包含预览的预设,包含的预览预设为" + Scenode.Name + ",请检查!!!");
}
