namespace Orvex.ZGame;

/// <summary>All actors of the scene together.</summary>
public interface IActorCrowd
{
    Dictionary<long, ZEntity> EntityDict { get; }

    /// <summary>Characters of players, the local one among them.</summary>
    List<long> CharIdList { get; }

    /// <summary>Counts: who hides a kind twice shows it twice.</summary>
    void SetRenderVisibleByType(EntityRenderLayerHideType hideType, bool visible, bool triggerNow = false, EVisibleSource source = EVisibleSource.ECommon);

    /// <summary>Other players and the summons of the local one make room for a talk.</summary>
    void EnterTalk();

    void ExitTalk();
}
