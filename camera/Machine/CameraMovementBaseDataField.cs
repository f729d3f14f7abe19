/*
 * Mixes what the open templates want for one camera state into current values, from which
 * position, rotation and bone binding are read. Floats go through the table that the constructor
 * hands to Register, and the base class feeds, updates and empties them from it; ids, names and
 * switches are handled by the overrides. CameraFsmContext keeps one instance for each state that
 * templates can set, and its Bind compares the wanted entity and points with the Last values to
 * see whether bones must be found again.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>What templates set for one state of the camera.</summary>
public class CameraMovementBaseDataField : CameraMovementDataFields
{
    /// <summary>
    /// These six hold no floats, so the table cannot carry them: a new one must be entered in Add,
    /// Remove and RemoveAll by hand.
    /// </summary>
    public DataMixer<int> Uid;
    public DataMixer<EEntityType> EntType;
    public DataMixer<string> BindLookAtPointName, BindFollowPointName;
    public DataMixer<bool> FollowToLookAt, BindForExpression;

    /// <summary>
    /// A new float needs its pair in Register as well, or no template value reaches it and no
    /// update moves it.
    /// </summary>
    public readonly DataFloatField CurZoom = new(EFieldFlag.None), CameraRotX, CameraRotY = new(EFieldFlag.DontCache), CameraRotZ = new(EFieldFlag.None),
        StateInTime = new(EFieldFlag.None), StateDuration = new(EFieldFlag.None), StateOutTime = new(EFieldFlag.None),
        CameraPosX = new(EFieldFlag.None), CameraPosY = new(EFieldFlag.None), CameraPosZ = new(EFieldFlag.None),
        LookAtPosX = new(EFieldFlag.None), LookAtPosY = new(EFieldFlag.None), LookAtPosZ = new(EFieldFlag.None),
        FollowPosX = new(EFieldFlag.DontCache), FollowPosY = new(EFieldFlag.DontCache), FollowPosZ = new(EFieldFlag.DontCache),
        TrackOffsetY = new(EFieldFlag.None), CameraRotYMax = new(EFieldFlag.None), CameraRotYMin = new(EFieldFlag.None);

    /// <param name="yaw">How the heading finds its target.</param>
    public CameraMovementBaseDataField(EFieldFlag yaw = EFieldFlag.IsAngle | EFieldFlag.CacheTarget)
    {
        // Made before Register, which stores the object itself. The Dialog state passes IsAngle
        // alone; the others take the default with CacheTarget.
        CameraRotX = new(yaw);
        // The compiler cannot tell a wrong pair, since the items are all floats: field and item
        // must be matched by name.
        Register(
            (CurZoom, static c => ref c.CurZoom), (CameraRotX, static c => ref c.CameraRotX), (CameraRotY, static c => ref c.CameraRotY), (CameraRotZ, static c => ref c.CameraRotZ),
            (StateInTime, static c => ref c.StateInTime), (StateDuration, static c => ref c.StateDuration), (StateOutTime, static c => ref c.StateOutTime),
            (CameraPosX, static c => ref c.CameraPosX), (CameraPosY, static c => ref c.CameraPosY), (CameraPosZ, static c => ref c.CameraPosZ),
            (LookAtPosX, static c => ref c.LookAtPosX), (LookAtPosY, static c => ref c.LookAtPosY), (LookAtPosZ, static c => ref c.LookAtPosZ),
            (FollowPosX, static c => ref c.FollowPosX), (FollowPosY, static c => ref c.FollowPosY), (FollowPosZ, static c => ref c.FollowPosZ),
            (TrackOffsetY, static c => ref c.TrackOffsetY), (CameraRotYMax, static c => ref c.CameraRotYMax), (CameraRotYMin, static c => ref c.CameraRotYMin));
    }

    /// <summary>Templates name somebody whose bones the camera follows.</summary>
    public bool IsBindingWanted => Uid is { IsUse: true, PrimitiveValue: >= 0 } && EntType.IsUse;

    public Vector3 CameraPos => new(CameraPosX.Value, CameraPosY.Value, CameraPosZ.Value);
    public Quaternion CameraRot => Quaternion.Euler(CameraRotX.Value, CameraRotY.Value, CameraRotZ.Value);

    /// <summary>Whose bones are bound now; -1 for nobody's.</summary>
    public int LastUid { get; set; } = -1;
    /// <summary>
    /// Bind compares this together with LastUid and both names. Unbind leaves the names as they
    /// are, and the id of -1 is enough to force a new search, because Bind reaches the comparison
    /// only with a wanted id of 0 or more.
    /// </summary>
    public EEntityType LastEntType { get; set; }
    public string? LookAtPointName { get; set; }
    public string? FollowPointName { get; set; }

    /// <summary>
    /// The Last values stay: they tell what is bound, not what is wanted.
    /// </summary>
    public override void RemoveAll()
    {
        base.RemoveAll();
        Uid.RemoveAll();
        EntType.RemoveAll();
        BindLookAtPointName.RemoveAll();
        BindFollowPointName.RemoveAll();
        FollowToLookAt.RemoveAll();
        BindForExpression.RemoveAll();
    }

    private protected override void Add(Data_P_ZG_CameraMovementDataField_Config config, int id, int priority)
    {
        Uid.AddUsed(config.Uid, id, priority);
        EntType.AddUsed(config.EntType, id, priority);
        BindLookAtPointName.AddUsed(config.BindLookAtPointName, id, priority);
        BindFollowPointName.AddUsed(config.BindFollowPointName, id, priority);
        FollowToLookAt.AddUsed(config.FollowToLookAt, id, priority);
        BindForExpression.AddUsed(config.BindForExpression, id, priority);
    }

    private protected override void Remove(Data_P_ZG_CameraMovementDataField_Config config, int id, int priority)
    {
        Uid.RemoveUsed(config.Uid, id, priority);
        EntType.RemoveUsed(config.EntType, id, priority);
        BindLookAtPointName.RemoveUsed(config.BindLookAtPointName, id, priority);
        BindFollowPointName.RemoveUsed(config.BindFollowPointName, id, priority);
        FollowToLookAt.RemoveUsed(config.FollowToLookAt, id, priority);
        BindForExpression.RemoveUsed(config.BindForExpression, id, priority);
    }
}
