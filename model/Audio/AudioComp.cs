/*
 * Gives a model its own emitter in the sound engine and keeps that emitter's switches and place in
 * step with the model. OnCreate takes the banks and the event prefix from the model's table row
 * and registers the handlers; OnLoading loads the banks, and OnLoaded rents the emitter and
 * replays the cached switches. OnUnload gives back banks and emitter, but the switch cache stays
 * until OnDestroy, so a model that is culled and loaded again sounds as before. For the player,
 * SetPosition also moves the listener, and changes of ground and ride arrive by event and become
 * switches.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.ZAdare;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// The voice of a model: plays where its body is what the entity is asked to play. The player's own also carries the listener.
/// </summary>
public sealed partial class AudioComp : ZModelComp
{
    const string TerrainAudioSwitchGroup = "GroundMaterialSwitch", DefaultTerrainAudioSwitch = "Stone";
    const string VoiceSwitchGroup = "CharacterVocalSwitch", HeightParameter = "Player_Height", LayerParameter = "dimension";
    const float OwnLayer = 2, OtherLayer = 0;

    /// <summary>
    /// Shared by the whole class, so its ids hold only until the next query; its length is also the
    /// most ids asked for at once.
    /// </summary>
    static readonly uint[] sPlayingIds_ = new uint[8];

    /// <summary>
    /// The handlers are kept because OnDestroy must unregister the same objects that OnCreate
    /// registered.
    /// </summary>
    readonly ZEventHandler<AudioEventData> onPlayAudioEvent_;
    readonly ZEventHandler<ulong, int> onStopAudioEvent_;
    readonly ZEventHandler dimensionLayerChange_;
    readonly ZEventHandler<string> onTerrainAudioTagChangeEvent_;
    readonly ZEventHandler<long> onEnterRide_;

    /// <summary>
    /// The last ground tag, empty until one arrives; ResumeAudioGroundMaterialSwitch then falls
    /// back on Stone for the player and on no value for others.
    /// </summary>
    string groundAudioMaterialCache_ = "";
    StringArray bankName_ = StringArray.Empty;
    bool isLoadedBank_, isOfPlayer_;
    Scenode? emitter_;

    /// <summary>Survives the emitter. None before the first.</summary>
    ZDictionary<string, string>? switchCache_;

    public AudioComp()
    {
        (onPlayAudioEvent_, onStopAudioEvent_, dimensionLayerChange_) = (new(onPlayAudio), new(onStopAudio), new(onPlayerLayerChange));
        (onTerrainAudioTagChangeEvent_, onEnterRide_) = (new(onTerrainAudioTagChangeEvent), new(onEnterRide));
    }

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>Begins the names of all events that the model plays, and of those that its hits cause.</summary>
    public string EventPreFix { get; private set; } = "";

    /// <summary>The layer of the world that is heard.</summary>
    public static int PlayerEntLayer => LayerOf(ZEntityMgr.Instance.PlayerEnt);

    bool IsInPlayerLayer => LayerOf(Model.Host) == PlayerEntLayer;

    /// <param name="cache">The switch also holds for later emitters.</param>
    public void SetSwitch(string group, string value, bool cache)
    {
        // With no live emitter only the cache below can take the switch, and OnLoaded applies it
        // later; an uncached one is lost.
        if (emitter_ is { } emitter && emitter)
            ZAdareMgr.Instance.SetSwitch(group, value, emitter);
        if (cache)
            (switchCache_ ??= ZDictionary<string, string>.Rent(8))[group] = value;
    }

    public void SetPosition(Vector3 position)
    {
        if (emitter_ is not { } emitter || !emitter)
            return;
        emitter.Transform.Position = position;
        if (!isOfPlayer_)
            return;
        // The listener goes where the player's emitter goes, so both must be moved by this one
        // call.
        ZAdareMgr.Instance.SetListenerPos(position);
        ZAdareMgr.Instance.SetRTPCValue(HeightParameter, position.Y);
    }

    /// <summary>After another sound than that of the ground was under the feet. Others are only heard near by, on the player's ground.</summary>
    public void ResumeAudioGroundMaterialSwitch() =>
        SetSwitch(TerrainAudioSwitchGroup, groundAudioMaterialCache_.Length > 0 ? groundAudioMaterialCache_ : isOfPlayer_ ? DefaultTerrainAudioSwitch : "", true);

    protected override void OnCreate()
    {
        // Without a table or a row for the model the bank list and the prefix stay empty, and
        // OnLoading then has nothing to load.
        if (ModelTableBase.GetTable(false) is { } models && models.TryGetValue(Model.GetAttr<int>(EAttrModelType.EModelID), out var row))
            (bankName_, EventPreFix) = (row.AudioBank, row.EventPreFix);
        Model.RegEvent(EEventLocalType.PlayAudio, onPlayAudioEvent_);
        Model.RegEvent(EEventLocalType.StopAudio, onStopAudioEvent_);
        // Read once; later steps rely on this field and do not ask the model again.
        isOfPlayer_ = Model.IsPlayer;
        if (isOfPlayer_)
        {
            Model.RegEvent(EEventLocalType.TerrainAudioTagChange, onTerrainAudioTagChangeEvent_);
            ZWorld.Instance.RegWorldEvent(EEventLocalType.EnterRide, onEnterRide_);
        }
        if (Model.Host != null)
            ZWorld.Instance.RegWorldEvent(EEventLocalType.DimensionLayerChange, dimensionLayerChange_);
    }

    protected override VeltTask OnLoading()
    {
        foreach (var bank in bankName_)
            ZAdareMgr.Instance.LoadDynamicBank(bank, false, null);
        // Lets OnUnload give the banks back just once for the one time that they were taken.
        isLoadedBank_ = true;
        return VeltTask.Completed;
    }

    protected override void OnLoaded()
    {
        emitter_ = ZAdareMgr.Instance.RentGo(Model.ModelGoComp?.Position ?? default);
        // The cache flag is false because SetSwitch would otherwise write into the dictionary that
        // this loop walks through.
        if (switchCache_ != null)
            foreach (var (group, value) in switchCache_)
                SetSwitch(group, value, false);
        // Comes after the replay, so that the present gender wins over a voice cached for an
        // earlier emitter.
        if (Model.EntType == EEntityType.EntChar)
            SetSwitch(VoiceSwitchGroup, Model.ModelGender == EModelGender.EM ? "M01" : "F03", true);
        if (!isOfPlayer_)
            return;
        onPlayerLayerChange();
        // Who stands still since he came hears from there, too.
        SetPosition(emitter_.Transform.Position);
    }

    protected override void OnUnload()
    {
        // Sounds end first, while their banks and their emitter are still there.
        stopAll();
        if (isLoadedBank_)
            foreach (var bank in bankName_)
                ZAdareMgr.Instance.UnLoadDynamicBank(bank, false);
        isLoadedBank_ = false;
        ZAdareMgr.Instance.ReturnGo(ref emitter_);
        emitter_ = null;
    }

    protected override void OnDestroy()
    {
        Model.UnregEvent(EEventLocalType.PlayAudio, onPlayAudioEvent_);
        Model.UnregEvent(EEventLocalType.StopAudio, onStopAudioEvent_);
        Model.UnregEvent(EEventLocalType.TerrainAudioTagChange, onTerrainAudioTagChangeEvent_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.EnterRide, onEnterRide_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.DimensionLayerChange, dimensionLayerChange_);
        ZDictionary<string, string>.Return(ref switchCache_);
        pendingAudioList_.Clear();
        (bankName_, EventPreFix, groundAudioMaterialCache_) = (StringArray.Empty, "", "");
    }

    /// <summary>
    /// An entity that is null or has no layer counts as being in layer 1, so two such entities are
    /// in the same one.
    /// </summary>
    static int LayerOf(ZEntity? entity) => entity != null && entity.TryGetAttr<int>(EAttrType.AttrLayer, out var layer) ? layer : 1;

    /// <summary>
    /// Sets the layer parameter on the sounds now playing from this emitter. If host and player are
    /// both in layer 3 they get 2; with the host in 1 and the player in 3 they get 0.
    /// </summary>
    void onPlayerLayerChange()
    {
        if (emitter_ is not { } emitter || !emitter)
            return;
        // Goes in as the room in the buffer, 8, and is read after the call as the number of ids to
        // go through.
        var count = (uint)sPlayingIds_.Length;
        ZAdareMgr.Instance.GetPlayingIDsFromScenode(emitter, ref count, sPlayingIds_);
        for (var i = 0; i < count; i++)
            ZAdareMgr.Instance.SetRTPCValue(LayerParameter, IsInPlayerLayer ? OwnLayer : OtherLayer, sPlayingIds_[i]);
    }

    /// <summary>A ride may sound otherwise under each rider.</summary>
    void onEnterRide(long uuid)
    {
        // The event is for the whole world, hence the test for the player's own id. AudioSwitch
        // holds the group and then the value, so a shorter one is passed over.
        if (ZEntityMgr.Instance.PlayerEnt is { } player && uuid == player.Uuid && !player.IsInVehicle
            && VehicleBaseTableBase.Rows.TryGetValue(player.GetRideId(), out var ride) && ride.AudioSwitch.Length > 1)
            SetSwitch(ride.AudioSwitch[0], ride.AudioSwitch[1], true);
    }

    void onTerrainAudioTagChangeEvent(string tag)
    {
        groundAudioMaterialCache_ = tag;
        // The same group name is used twice: as a state, which names no emitter, and below as a
        // switch on this one.
        ZAdareMgr.Instance.SetState(TerrainAudioSwitchGroup, tag);
        SetSwitch(TerrainAudioSwitchGroup, tag, true);
    }
}
