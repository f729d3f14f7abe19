/*
 * Switches music, ambience, echo and buffs when the player's area changes, and tells scripts the
 * new id. refreshArea looks up the rows of the area left and the one entered; ambience, music and
 * buffs compare the two, keep what they share and change the rest. An id without a row counts as
 * an area that gives nothing. HearAgain sets music, echo and ground sound again for the current
 * area, leaving ambience and buffs alone. sceneEcho_ must be set before either runs, since it
 * stands in for an area without an echo.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.ZAdare;
using Zproto;

namespace Orvex.ZGame;

// What changes with the area: ambience, music, echo, the sound of steps, what it does to the player, and what scripts know.
partial class MiniMapManager
{
    const float AmbienceFade = 2;

    static readonly ZDictionary<string, string> areaData = ZDictionary<string, string>.Rent(1);

    string sceneEcho_ = "";

    /// <summary>The player came back from where other music was heard.</summary>
    public void RetriggerBgm()
    {
        // Unlike SetBgmState, this neither looks at the visual layer nor falls back to a state, so
        // an area without music changes nothing.
        if (FindArea(curAreaId_) is { BgmEvent.Length: > 0 } area)
            ZAdareMgr.Instance.PlayBGM(area.BgmEvent, false);
    }

    void refreshArea(int newAreaId)
    {
        // Without a player curAreaId_ stays as it is too, so a later call still sees the change of
        // area.
        if (Player is not { } player)
            return;
        // Both rows are fetched before curAreaId_ is overwritten, or the area left would be lost.
        var (last, next) = (FindArea(curAreaId_), FindArea(newAreaId));
        (distanceSinceEnterArea_, isAccumulateDistance_, curAreaId_) = (0, true, newAreaId);
        player.SetSceneAreaId(newAreaId);
        setAmb(last, next);
        // The same piece goes on from one area into the next.
        if (next == null || next.BgmEvent.Length == 0 || next.BgmEvent != last?.BgmEvent)
            SetBgmState(next);
        refreshAudioReverbBus(next);
        refreshAreaEffectBuff(player, last, next);
        areaData["areaId"] = newAreaId.ToString();
        CallLuaBridge.CallVmFunc("map", "SetAreaData", areaData);
    }

    void HearAgain()
    {
        var area = FindArea(curAreaId_);
        SetBgmState(area);
        refreshAudioReverbBus(area);
        HearGround();
    }

    void HearGround()
    {
        if (TerrainInfoTableBase.Rows.TryGetValue(curMapAttrIndex_, out var ground, curMapAttrIndex_ != 0) && ground.AudioSwitch.Length > 0)
            Player?.FireEvent(EEventLocalType.TerrainAudioTagChange, ground.AudioSwitch);
    }

    static SceneAreaTableBase? FindArea(int id) => SceneAreaTableBase.Rows.TryGetValue(id, out var area, false) ? area : null;

    /// <summary>The first sound of an area lasts, the others are heard on entering it.</summary>
    static void setAmb(SceneAreaTableBase? last, SceneAreaTableBase? next)
    {
        var (old, sounds) = (last?.AmbEvent ?? StringArray.Empty, next?.AmbEvent ?? StringArray.Empty);
        // From [a, b] to [a, c], a plays on and the loop starts at 1, so c alone is played. From
        // [a, b] to [d, c], a fades out over two seconds, then d and c are played.
        var goesOn = old.Length > 0 && sounds.Length > 0 && old[0] == sounds[0];
        if (old.Length > 0 && !goesOn)
            ZAdareMgr.Instance.StopSound(old[0], null, AmbienceFade);
        for (var i = goesOn ? 1 : 0; i < sounds.Length; i++)
            ZAdareMgr.Instance.Play(sounds[i]);
    }

    /// <summary>Those that both areas give go on.</summary>
    static void refreshAreaEffectBuff(ZEntity player, SceneAreaTableBase? last, SceneAreaTableBase? next)
    {
        if (player.GetComponent<ClientBuffComp>() is not { } buffs)
            return;
        var (old, given) = (last?.EnvClientBuffArray ?? Int32Array.Empty, next?.EnvClientBuffArray ?? Int32Array.Empty);
        // With old buffs 1 and 2 and given buffs 2 and 3, 1 is deleted, 2 is left untouched and 3
        // is added.
        for (var i = 0; i < old.Length; i++)
            if (!Has(given, old[i]))
                buffs.DeleteBuff(old[i]);
        for (var i = 0; i < given.Length; i++)
            if (!buffs.HasBuff(given[i]))
                buffs.AddBuff(player, given[i], -1, 0);

        static bool Has(Int32Array ids, int id)
        {
            for (var i = 0; i < ids.Length; i++)
                if (ids[i] == id)
                    return true;
            return false;
        }
    }

    /// <summary>In a visual layer its own music plays.</summary>
    void SetBgmState(SceneAreaTableBase? area)
    {
        // A missing player gives null and passes like layer 0; a layer other than 0 leaves the
        // music alone.
        if (Player?.GetAttr<int>(EAttrType.AttrVisualLayerUid) is not (null or 0))
            return;
        // Without music the state is named by layer and zone: layer index 2 and zone index 5 give
        // "state_2_5".
        if (area is { BgmEvent.Length: > 0 })
            ZAdareMgr.Instance.PlayBGM(area.BgmEvent, false);
        else
            ZAdareMgr.Instance.SetState("SceneRegion", $"state_{curAreaLayerIndex_}_{curZoneIndex_}");
    }

    void refreshAudioReverbBus(SceneAreaTableBase? area)
    {
        var echo = area is { ReverEvent.Length: > 0 } ? area.ReverEvent : sceneEcho_;
        if (echo.Length > 0)
            ZAdareMgr.Instance.SetReverbBus(echo);
        else
            ZAdareMgr.Instance.ResetReverbBus();
    }
}
