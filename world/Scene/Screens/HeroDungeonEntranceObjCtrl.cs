/*
 * Keeps the texture of a gate in step with the dungeon that HeroDungeonManager names for
 * EntranceIndex. Awake finds the material slot and listens for the world event. Each event leads
 * through OnChangeEvent to Change, which loads the texture named in the dungeon's row, and
 * SetTexture puts it in the slot. The texture is held in curTexture_ until another takes its place
 * or the object is destroyed.
 */
using DAraz;
using Halvor;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Shows in a gate of the world where it leads at present.</summary>
public sealed class HeroDungeonEntranceObjCtrl : VeltBehaviour
{
    const string BaseMap_Distortion_SHADER_NAME = "Farshore/Environment/BaseMap_Distortion";

    static readonly int entranceMainTex_ = Shader.PropertyId("_BaseMap");

    /// <summary>Counted from 1.</summary>
    public int EntranceIndex = 1;

    MarkedSlot? slot;
    Texture2D? curTexture_;
    ZEventHandler? onChangeEvent_;
    ZCancelSource? cancelSource_;

    public void OnChangeEvent()
    {
        if (slot is null)
            return;
        var dungeon = HeroDungeonManager.Instance.GetDungeonIdByIndex(EntranceIndex);
        // No dungeon, or one without a row, gives an empty address, which makes Change take the
        // texture away.
        Change(dungeon != 0 && NormalHeroDungeonTableBase.GetTable(false)?.TryGetValue(dungeon, out var row) == true ? row.Shade : "").Forget();
    }

    protected override void Awake()
    {
        slot = MarkedSlot.Find(this, BaseMap_Distortion_SHADER_NAME);
        if (slot is not null)
            ZWorld.Instance.RegWorldEvent(EEventLocalType.HeroDungeonEntranceChange, onChangeEvent_ = new(OnChangeEvent));
    }

    protected override void OnDestroy()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (onChangeEvent_ is not null)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.HeroDungeonEntranceChange, onChangeEvent_);
        slot?.Clear();
        if (curTexture_ is not null)
            ZResLoader.Instance.ReleaseAsset(ref curTexture_);
    }

    async VeltTask Change(string address)
    {
        // Comes before the test for an empty address, so that a load under way can't bring a
        // texture back after it was taken away.
        ZCancelSource.Return(ref cancelSource_);
        if (address.Length == 0)
        {
            SetTexture(null);
            return;
        }
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            var texture = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(address, cancelSource_.CreateToken());
            // The same texture was loaded a second time. That load is given back at once and the
            // slot stays as it is.
            if (ReferenceEquals(texture, curTexture_))
                ZResLoader.Instance.ReleaseAsset(ref texture);
            else
                SetTexture(texture);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, $"AsyncLoadUrlImage Error, imageUrl = {address}");
        }
        catch (ZCancelException) { }
    }

    void SetTexture(Texture2D? texture)
    {
        // Held until the slot shows its successor, so that no renderer is left with a released
        // texture.
        var before = curTexture_;
        curTexture_ = texture;
        slot!.Values.Clear();
        if (texture is not null)
            slot.Values.SetTexture(entranceMainTex_, texture);
        slot.Show();
        if (before is not null)
            ZResLoader.Instance.ReleaseAsset(ref before);
    }
}
