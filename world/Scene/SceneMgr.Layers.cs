/*
 * Passes changes of the player's visual layer and dimension on to whoever depends on them.
 * OnVisualLayerChanged takes the old and new layer from TakeVisualLayer, then informs managers,
 * events, sound and finally the level scripts. OnVisualLayerInit does only the script part when a
 * scene is entered, as StartSound has its own handling of the layer. A layer of 0 or less counts
 * as none.
 */
using Halvor;
using Orvex.ZGame;
using Tiderun;
using Zproto;

namespace Orvex;

// Within a scene the player changes between visual layers, each with entities of its own, and between dimensions.
partial class SceneMgr
{
    const string LevelEvent = "level_event";
    const int LayerEntered = 12, LayerLeft = 13;

    public void OnVisualLayerChanged()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var (last, current) = TakeVisualLayer(player);
        ZClientBulletEntMgr.Instance.OnVisualLayerChanged();
        ZClientEntityMgr.Instance.OnVisualLayerChanged(last, current);
        QuestMgr.Instance.OnVisualLayerChanged(last, current);
        CallLuaBridge.SendEvent("ON_VISUAL_LAYER_CHANGED");
        ZWorld.Instance.FireWorldEvent(EEventLocalType.VisualLayerChange, current);
        GlobalBroker.GetPublisher<ClientVisualLayerChangedMessage>().Publish(new(last, current));
        ChangeLayerSound(last, current);
        // Leaving is told before entering: from 3 to 5 scripts get code 13 with 3, then code 12
        // with 5. From 3 to 0 only the first is sent, and the music is triggered anew because
        // ChangeLayerSound starts none without a layer.
        if (last > 0)
            Tell(LayerLeft, last, 1);
        if (current > 0)
            Tell(LayerEntered, current, 0);
        else if (last > 0)
            MiniMapManager.Instance.RetriggerBgm();
    }

    public void OnDimensionChanged()
    {
        SceneWeatherAttrWatcher.Show();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.DimensionLayerChange);
    }

    static void OnVisualLayerInit()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var (last, current) = TakeVisualLayer(player);
        if (last > 0)
            CallLuaBridge.DispatchEvent(LevelEvent, LayerLeft, last);
        if (current > 0)
            CallLuaBridge.DispatchEvent(LevelEvent, LayerEntered, current);
    }

    static (int Last, int Current) TakeVisualLayer(ZEntity player)
    {
        var (last, current) = (player.GetAttr<int>(EAttrLocalType.EVisualLayer), player.GetAttr<int>(EAttrType.AttrVisualLayerUid, true));
        // Storing the new value uses up the change. With 3 remembered and 5 in the attribute the
        // result is (3, 5); a second call would give (5, 5), so call it once per change.
        player.SetAttr(EAttrLocalType.EVisualLayer, current, false);
        return (last, current);
    }

    /// <param name="change">0 for entering, 1 for leaving: each may have to lift the black screen.</param>
    static void Tell(int code, int layer, int change)
    {
        CallLuaBridge.DispatchEvent(LevelEvent, code, layer);
        // A row may have fewer than two entries, hence the length check. Entries 0 and 1 lift the
        // screen on leaving only.
        if (VisualLayerBase.Rows.TryGetValue(layer, out var row, true) && row.BlackMask.Length > change && row.BlackMask[change] == 1)
            CallLuaBridge.SetBlackMaskOut(false, false);
    }
}
