/*
 * Shows a body as a single mesh that fits the current level of detail. Prepare turns the
 * skeleton's address into a mesh key with GetFinalAddr and loads it, Apply puts it on the body
 * once there is one, and OnUnload takes it off.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A body that is one mesh for each level of detail: creatures, weapons, furniture.</summary>
public sealed class SimpleMeshComp : WardrobeComp
{
    const string CH_DUMMY = "tmplets/ch_dummy";

    readonly LodMesh mesh = new();

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    private protected override string LoadError => "load simple mesh error";

    /// <summary>Bodies that differ in their colours and poses only have one mesh between them.</summary>
    public static string GetFinalAddr(string? addr, EModelType modelType)
    {
        var name = addr ?? "";
        if (modelType == EModelType.ESimple)
            return name;
        if (modelType == EModelType.EHouseItem && name.Contains("skm_"))
            return FileName(name);
        if (modelType != EModelType.EWeapon)
        {
            // The variant goes before the pose: for EGeneric, "a/wolf-run_red" becomes
            // "a/wolf-run", then "a/wolf", and in the end "wolf".
            if (modelType == EModelType.EGeneric && name.LastIndexOf('_') is var variant and > 0)
                name = name[..variant];
            if (name.LastIndexOf('-') is var pose and > 0)
                name = name[..pose];
        }
        name = FileName(name);
        // Drops "_01" to "_10"; the next loop turns "002" to "006" into "001". So the weapon
        // "w/sword_02_003" becomes "sword_001".
        for (var i = 1; i <= 10; i++)
            name = name.Replace($"_{i:00}", "");
        for (var i = 2; i <= 6; i++)
            name = name.Replace($"00{i}", "001");
        return name.Replace("_heiying", "");
    }

    /// <summary>
    /// A slash at the very start or end leaves the path whole.
    /// </summary>
    static string FileName(string path) => path.LastIndexOf('/') is var slash and > 0 && slash < path.Length - 1 ? path[(slash + 1)..] : path;

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        var key = GetFinalAddr(Model.GetAttr<string>(EAttrModelType.EModelSkeleton), Model.ModelType);
        if (key != CH_DUMMY)
            await mesh.Prepare(key, CurrentLod, turn, Model.IsVehicleModel && !ZModelManager.IsPlayerVehicleModel(Model) ? 1 : 0);
    }

    private protected override void Apply()
    {
        // The height is measured again only when Apply reports a change.
        if (Model.ModelGoComp?.ModelScenode is { } body && mesh.Apply(body))
            Model.RenderComp?.CalRenderHeight();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        mesh.Unload(Model.ModelGoComp?.ModelScenode);
    }
}
