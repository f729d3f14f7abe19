using DAraz;
using DAraz.Interface;
using Orvex.ZGame;
using Zproto;

namespace Orvex;

/// <summary>Leads to the blocks of the present scene.</summary>
public sealed class SceneBlockMgr : ZSingleton<SceneBlockMgr>, ILifecycle
{
    /// <summary>Null in a scene without blocks.</summary>
    public SceneBlockMono? Mono { get; set; }

    public void Init() { }

    public void UnInit() { }

    /// <summary>Shows the block of this name, or without one that which the player is in.</summary>
    /// <returns>whether another block is shown now</returns>
    public bool TryChangeBlock(string? blockName) =>
        ZEntityMgr.Instance.PlayerEnt is { } player && Mono is { } blocks && blocks.TryChangeBlock(player.GetAttr<int>(EAttrType.AttrLayer), false, blockName);

    /// <summary>The scene has just been loaded.</summary>
    public void InitSceneBlock()
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player && Mono is { } blocks)
            blocks.InitSceneBlock(player.GetAttr<int>(EAttrType.AttrLayer));
    }
}
