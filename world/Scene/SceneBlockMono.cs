/*
 * Keeps one block of a layer active and tells the terrain which one it is. Awake registers the
 * component with SceneBlockMgr, which forwards InitSceneBlock after loading and TryChangeBlock
 * later on. Both end in the same switch, where Find picks the block by name or by the player's
 * place, and `oldBlock_` remembers it to spare needless switches.
 */
using DAraz;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex;

/// <summary>A scene of several blocks, of which only the one that the player is in exists.</summary>
public sealed class SceneBlockMono : VeltBehaviour
{
    /// <summary>By the layer that the player sees.</summary>
    public SceneBlockArray?[] BlockConfig = [];

    int oldBlock_;

    public void InitSceneBlock(int layer)
    {
        TerrainsMgr.Instance.SetLogicBlock(-1);
        TryChangeBlock(layer, true, null);
    }

    public bool TryChangeBlock(int layer, bool isInit, string? blockName)
    {
        // As unsigned numbers negative layers become huge, -1 being 4294967295, so one comparison
        // refuses both ends.
        if ((uint)layer >= (uint)BlockConfig.Length)
            return false;
        var config = BlockConfig[layer] ?? throw new ArgumentException($"[SceneBlockMono] 请检查，场景上的blockSetting节点layer:{layer}为空");
        if (config.BlockList.Length != config.BlockScaleList.Length)
        {
            ZDebug.LogError("[TryChangeBlock]区块scale列表长度与区块列表长度不匹配");
            return false;
        }
        // The first call must skip the comparison: `oldBlock_` starts at 0, a valid index, and
        // block 0 would otherwise never be set up.
        if (Find(config, blockName) is not { } block || !isInit && block == oldBlock_)
            return false;

        for (var i = 0; i < config.BlockList.Length; i++)
            config.BlockList[i]?.Scenode.SetActive(i == block);
        oldBlock_ = block;
        TerrainsMgr.Instance.SetLogicBlock(block);
        return true;
    }

    protected override void Awake() => SceneBlockMgr.Instance.Mono = this;

    protected override void OnDestroy()
    {
        if (TerrainsMgr.IsCreated)
            TerrainsMgr.Instance.SetLogicBlock(-1);
        // Another scene's component may have registered by now, and its entry must stay.
        if (SceneBlockMgr.IsCreated && SceneBlockMgr.Instance.Mono == this)
            SceneBlockMgr.Instance.Mono = null;
    }

    /// <summary>Null while there is no player whose place could tell.</summary>
    static int? Find(SceneBlockArray config, string? name)
    {
        // Of several blocks with the same name the last one counts. An unknown name falls through
        // to the player's place.
        if (!string.IsNullOrEmpty(name) && Array.FindLastIndex(config.BlockList, b => b?.Name == name) is >= 0 and var named)
            return named;
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return null;
        var position = player.GetLocalAttrVirtualPos();
        // Where areas overlap the first one wins. Outside all of them FindIndex gives -1, which
        // becomes block 0.
        return Math.Max(0, Array.FindIndex(config.BlockScaleList, area => Contains(area, position)));
    }

    static bool Contains(Transform area, Vector3 position)
    {
        var (offset, size) = (position - area.Position, area.LocalScale);
        // An area at X 100 with scale 10 reaches from 95 to 105, edges included. Height and
        // rotation play no part.
        return Math.Abs(offset.X) <= size.X / 2 && Math.Abs(offset.Z) <= size.Z / 2;
    }
}
