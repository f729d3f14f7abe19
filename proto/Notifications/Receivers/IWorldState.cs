using Zproto;

namespace Zservice;

/// <summary>The world around the player, as far as the server corrects it.</summary>
public interface IWorldState
{
    void ParseAttrProto(AttrCollection? attrs);

    void ParseVisualLayerProto(AttrCollection? attrs, bool resetServerAttr);

    void ForceSyncPlayerPos(Vector3 position, bool isStickGround, bool isChangeBlock);

    void ForceSyncPlayerState(bool canForceSwitchSkill);
}
