using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The head of somebody whose face has no parts: one mesh for each level of detail.</summary>
public sealed class SimpleHeadComp : WardrobeComp
{
    const uint Heads = (uint)EModelRenderMask.HEAD;

    readonly LodMesh mesh = new();

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    private protected override string LoadError => "load simple head mesh error";

    ZModelScenodeBase? Head => Model.HeadComp?.HeadScenode;

    /// <summary>Heads that differ in their colours only have one mesh between them.</summary>
    static string KeyOf(string head)
    {
        for (var i = 2; i <= 6; i++)
            head = head.Replace($"00{i}", "001");
        return head.Replace("_heiying", "");
    }

    /// <summary>The head got another object to show itself on, and may be another one.</summary>
    public void ShowAgain()
    {
        if (!IsLoadFinished || Head is not { } head)
            return;
        mesh.ShowAgain(head);
        RefreshData();
    }

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        if (Model.GetAttr<string>(EAttrModelType.EModelHead) is { Length: > 0 } head && !await mesh.Prepare(KeyOf(head), CurrentLod, turn))
            ZDebug.LogError("SimpleHeadComp mesh lod string is empty, addr={0}", head);
    }

    private protected override void Apply()
    {
        if (Head is not { } head || !mesh.Apply(head))
            return;
        Model.RenderComp?.UpdateRenderMatPass(Heads);
        Model.RenderComp?.SetRenderLod(CurrentLod, Heads);
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        mesh.Unload(Head);
    }
}
