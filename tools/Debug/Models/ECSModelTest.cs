/*
 * Creates crowd bodies through ECSModelResourceManager and drives the newest from this object's
 * transform. Open builds a scene for it: it loads the skins, fills the public fields and asks for
 * the first body. CreateModel sets the former body aside, has Make dress a new one and registers
 * the IK callbacks; Update then sends position, aim and layer. An id of 0 means no body
 * throughout, and OnDisable destroys whatever ids are still held.
 */
using DAraz;
using Orvex;
using Orvex.Development;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;
using VeltEngine.UI.Immediate;
using ZPhysx;
using ZResource;

namespace ECSModel;

/// <summary>Makes a body of the crowd from a mesh, keeps it where the object is, and tries on it what such bodies can do.</summary>
public sealed partial class ECSModelTest : GuiBehaviour
{
    const string IdleClip = "as_f_base_idle", RunClip = "as_f_base_run", RootJoint = "Root_J", HeadPoint = "dp_head_point";
    /// <summary>
    /// The numbers drawn in Update are thrown away; raising this only makes each frame cost more.
    /// </summary>
    const int RandomsPerFrame = 100_000;

    /// <summary>
    /// Bodies and heads that newer ones replaced. They stay in the world, no longer followed, until
    /// OnDisable.
    /// </summary>
    readonly List<uint> oldUids = [];
    readonly ZCancelSource cancelSource_ = ZCancelSource.Rent();
    uint uid_, headUid_;
    /// <summary>
    /// The layer sent last. Starting at -1 makes the first Follow send it; Make sets the layer of
    /// later bodies itself.
    /// </summary>
    int layer_ = -1;
    /// <summary>
    /// Whether an aim was sent, so that it is cleared once when the target goes and not in every
    /// frame.
    /// </summary>
    bool aimed_;
    Vector2 scrollPos;

    // What the scene says.
    public float speed = 1, rootJScale = 1;
    public Scenode? bindScenode;
    public SkinnedMeshRenderer? skin, headSkin;
    public Scenode? aimScenode, IKTarget, IKMidBentHint;
    public Mesh? testChangeMesh;
    public Material?[] testChangeMaterials = [];
    public bool useRealIK;
    /// <summary>The body's states; null for those of its own name.</summary>
    public string? stateTemplate;
    public string extraTemplate = "animtpl/ch_wpnpc_f_equip_tina";
    /// <summary>
    /// Defaults are hashes of the clip names; Open puts state hashes in their place, to suit the
    /// templates it chooses.
    /// </summary>
    public uint idleState = FixedStringExtensions.CalculateHash32(IdleClip), runState = FixedStringExtensions.CalculateHash32(RunClip);

    public bool isMeshChanged, isMaterialChanged, isStateChanged, isVisible, isCloseDynamicBone, isCloseAnimator, isCloseIK;

    public int Count => oldUids.Count + 1;

    /// <summary>How far the feet let the hips sink.</summary>
    public float CurrentBodyOffset { get; private set; }

    public static void OpenScene() => Open().Forget();

    /// <summary>
    /// The component exists before its fields are filled, and its Update may run during the waits;
    /// with uid_ still 0 it does not touch a body. CreateModel comes last because it returns at
    /// once without a skin and its mesh.
    /// </summary>
    static async VeltTask Open()
    {
        var camera = DevelopmentScene.AddCamera(new(0, 1.5f, -3.5f));
        camera.Transform.Rotation = Quaternion.Euler(12, 0, 0);
        DevelopmentScene.AddLight();
        await DevelopmentScene.Prepare();
        var test = new Scenode("model").AddComponent<ECSModelTest>();
        (test.skin, test.headSkin) = (await LoadSkin("ch_villager", "characters/villager/lod0"), await LoadSkin("villager_head", "characters/villager_head/lod0"));
        (test.stateTemplate, test.extraTemplate) = ("characters/human_moves", "characters/ride_moves");
        (test.idleState, test.runState) = (EAnimBase.EIdle.ToStateHash(), EAnimBase.ERun.ToStateHash());
        test.testChangeMesh = await ZResLoader.Instance.LoadAssetAsync<Mesh>("characters/villager/lod3", ZCancelSource.NeverCancelToken);
        test.testChangeMaterials = [await ZResLoader.Instance.LoadAssetAsync<Material>("characters/moss_troll", ZCancelSource.NeverCancelToken)];
        test.Transform.Rotation = Quaternion.Euler(0, 180, 0);
        (test.aimScenode, test.IKTarget, test.isCloseIK) = (AddBall(new(0.5f, 1.6f, -1)), AddBall(new(0, 0.25f, -0.2f)), true);
        test.TestCreateModel();
    }

    /// <summary>Something to look at, or to reach for.</summary>
    static Scenode AddBall(Vector3 place)
    {
        var ball = Shapes.Make(ShapeKind.Sphere);
        (ball.Transform.Position, ball.Transform.LocalScale) = (place, Vector3.One * 0.1f);
        return ball;
    }

    /// <summary>Bodies of the crowd go by the names of their templates, and get their meshes as if they were dressed.</summary>
    static async VeltTask<SkinnedMeshRenderer?> LoadSkin(string name, string mesh)
    {
        var node = await ZResLoader.Instance.CreateInstanceAsync("tmplets/" + name, ZCancelSource.NeverCancelToken);
        var bones = await ZResLoader.Instance.LoadAssetAsync<ZModelBonesConfig>(mesh + "/bones", ZCancelSource.NeverCancelToken);
        // The renderer and the bone list are both needed; if either is missing, the caller gets
        // null and no body is made from it.
        if (node?.GetComponentInChildren<SkinnedMeshRenderer>() is not { } skin || bones == null)
        {
            ZDebug.LogError("{0} has no mesh that bones move", name);
            return null;
        }
        (node.Name, skin.Scenode.Name) = (name, name);
        // The node only supplies mesh, bones and materials. Left active, it would be drawn beside
        // the body made from it.
        node.SetActive(false);
        skin.SharedMesh = await ZResLoader.Instance.LoadAssetAsync<Mesh>(mesh, ZCancelSource.NeverCancelToken);
        // Some belong to the body that it hangs on. Their names are what counts.
        skin.Bones = [.. bones.Bones.Select(bone => new Scenode(bone).Transform)];
        // Hangs the bones under the inactive node, so they do not lie loose in the scene.
        foreach (var bone in skin.Bones)
            bone!.SetParent(node.Transform, false);
        return skin;
    }

    protected override void Awake()
    {
        // The manager is shared, so a world that is already set up is kept.
        if (!ECSModelResourceManager.IsInitialized)
            ECSModelResourceManager.Init(EntityWorld.CreateDefault("GameWorld"));
    }

    protected override void Update()
    {
        if (uid_ != 0)
            Follow();
        // A main thread that has other things to do.
        for (var i = 0; i < RandomsPerFrame; i++)
            EngineRandom.Range(0, int.MaxValue);
    }

    /// <summary>
    /// Set-aside bodies go first, then the current body and the head. Destroy zeroes both ids, so
    /// later presses and frames find no body.
    /// </summary>
    protected override void OnDisable()
    {
        foreach (var old in oldUids)
            ECSModelResourceManager.DestroyECSModel(old);
        oldUids.Clear();
        Destroy(ref uid_);
        Destroy(ref headUid_);
    }

    void Follow()
    {
        ECSModelResourceManager.SetPosition(uid_, Transform.Position);
        ECSModelResourceManager.SetRotation(uid_, Transform.Rotation);
        ECSModelResourceManager.SetScale(uid_, Transform.LocalScale);
        // Sent only when it changes, unlike the transform, which goes out every frame.
        if (layer_ != Scenode.Layer)
            ECSModelResourceManager.SetLayer(uid_, layer_ = Scenode.Layer);
        if (aimScenode)
        {
            ECSModelResourceManager.SetAimIK(uid_, aimScenode!.Transform.Position, 1, new(0.1f, 0.3f, 0.6f, 0), default);
            aimed_ = true;
        }
        else if (aimed_)
        {
            StopAiming();
            aimed_ = false;
        }
    }

    /// <summary>
    /// The same call as in Follow, but with a weight of 0 instead of 1.
    /// </summary>
    void StopAiming() => ECSModelResourceManager.SetAimIK(uid_, default, 0, default, default);

    async VeltTask CreateModel()
    {
        if (!skin || !skin!.SharedMesh)
            return;
        if (uid_ != 0)
        {
            var (x, z) = PlaceAside();
            ECSModelResourceManager.SetPosition(uid_, new(x, 0, z));
            // Follow will no longer reach this body, so its aim is cleared here, while uid_ still
            // names it; otherwise it would keep the last target.
            StopAiming();
            // Noted before uid_ is overwritten below, since the id would be lost and OnDisable
            // could not destroy the body.
            oldUids.Add(uid_);
        }
        uid_ = await Make(skin, Scenode.Layer);
        if (uid_ == 0)
            return;
        // A copy for the callback, so its log lines go on naming this body after uid_ has moved to
        // a newer one.
        var uid = uid_;
        ECSModelResourceManager.SetControllerEventCallback(uid, (layer, state, type) =>
            EngineConsole.Log($"event call back, uid={uid}, layer={layer}, stateID={state} type={type}"));
        ECSModelResourceManager.RegisterTwoBoneIK(uid, TwoBoneIKTag.LeftFoot, footIKAction);
        ECSModelResourceManager.RegisterTwoBoneIK(uid, TwoBoneIKTag.RightFoot, footIKAction);
        ECSModelResourceManager.RegisterTwoBoneIK(uid, TwoBoneIKTag.LeftHand, handIKAction);
        ECSModelResourceManager.RegisterTwoBoneIK(uid, TwoBoneIKTag.RightHand, handIKAction);
        ECSModelResourceManager.RegisterBodyIK(uid, offset => CurrentBodyOffset = offset);
    }

    async VeltTask CreateHeadModel()
    {
        // The old head is set aside, not destroyed, and goes in OnDisable.
        if (headUid_ != 0)
            oldUids.Add(headUid_);
        headUid_ = await Make(headSkin!, Scenode.Layer);
    }

    /// <returns>0 when there is no such body</returns>
    async VeltTask<uint> Make(SkinnedMeshRenderer source, int layer)
    {
        // The renderer's node name chooses the body and, by default, its states, which is why
        // LoadSkin renames that node.
        var name = source.Scenode.Name.ToLowerInvariant();
        var uid = await ECSModelResourceManager.CreateECSModel(name, true, cancelSource_);
        if (uid == 0)
            return 0;
        SetMesh(uid, source.SharedMesh, source.Bones, null);
        ECSModelResourceManager.SetMaterials(uid, source.SharedMaterials, null);
        ECSModelResourceManager.SetLayer(uid, layer);
        // A mask of 0 would put it on no rendering layer, so it is raised to 1; other masks, such
        // as 4, stay as they are.
        ECSModelResourceManager.SetRenderLayerMask(uid, Math.Max(source.RenderingLayerMask, 1));
        // Only the main body uses stateTemplate. The head, or a body without one, goes by its
        // name: "ch_villager" gives "animtpl/ch_villager".
        var states = source == skin && stateTemplate != null ? stateTemplate : "animtpl/" + name;
        ECSModelResourceManager.AddStateTemplate(uid, await ECSModelResourceManager.LoadStateTemplate(states, cancelSource_, source != skin), true);
        // Comes after the template is added, since that is what brings the states.
        Play(uid, idleState);
        return uid;
    }

    /// <summary>
    /// Bones are handed over by name. A missing one becomes an empty name instead of being left
    /// out, so the others keep the indexes that the mesh refers to.
    /// </summary>
    static void SetMesh(uint uid, Mesh? mesh, Transform?[] bones, Action<Mesh>? onDestroy) =>
        ECSModelResourceManager.SetMesh(uid, mesh, Array.ConvertAll(bones, bone => bone?.Scenode.Name ?? ""), onDestroy);

    static void Play(uint uid, uint state, Vector2 parameters = default) => ECSModelResourceManager.PlayState(uid, 0, state, parameters, -1);

    /// <summary>
    /// Takes the field by reference and zeroes it, so a repeated call does nothing.
    /// </summary>
    static void Destroy(ref uint uid)
    {
        if (uid != 0)
            ECSModelResourceManager.DestroyECSModel(uid);
        uid = 0;
    }

    /// <summary>Up to five metres off, elsewhere in each frame.</summary>
    static (float X, float Z) PlaceAside()
    {
        // Scrambles the frame number into a seed, since neighbouring frames would otherwise give
        // similar places. The xorshift in Next would stay at 0 forever if it began there. Only an
        // input of 61 scrambles to 0, and a frame count from 0 up gives at least 62.
        var state = (uint)Time.FrameCount + 62;
        state = (state ^ 61) ^ (state >> 16);
        state *= 9;
        state ^= state >> 4;
        state *= 0x27d4eb2d;
        state ^= state >> 15;
        // X takes the first draw and Z the second. Calls within one frame give the same place.
        return (Next(), Next());

        float Next()
        {
            var drawn = state;
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            // Dropping 9 bits leaves 23, which a float holds exactly. Divided by 2^23 that is 0 up
            // to but not including 1, then -5 to just under 5: 4,194,304 gives 0.5 and so 0.
            return (drawn >> 9) / (float)(1 << 23) * 10 - 5;
        }
    }

    /// <summary>
    /// Sets all the results first, so a ray that hits nothing leaves zero vectors and a weight of
    /// 1. The ray starts 0.5 above the foot and is bottomOffset + 1 long: with an offset of 0.1 it
    /// reaches 0.6 below it. The hit is raised by that offset, so ground at height 0 gives a hint
    /// at 0.1.
    /// </summary>
    void footIKAction(TwoBoneIKTag tag, float bottomOffset, Vector3 orgHintPos, Vector3 orgMidPos, ref Vector3 hintPos, ref Vector3 hintNormal, ref Vector3 midPos, ref float bodyWeight)
    {
        (hintPos, hintNormal, midPos, bodyWeight) = (default, default, default, 1);
        if (!useRealIK)
            TakeTargets(ref hintPos, ref midPos);
        else if (PhysxExt.Raycast(null, orgHintPos + Vector3.Up * 0.5f, -Vector3.Up, -1, bottomOffset + 1, out var hit))
            (hintPos, hintNormal) = (hit.Point + Vector3.Up * bottomOffset, hit.Normal);
    }

    /// <summary>
    /// Hands do not look for ground: with useRealIK they get the zero vectors and the weight of 1.
    /// </summary>
    void handIKAction(TwoBoneIKTag tag, float bottomOffset, Vector3 orgHintPos, Vector3 orgMidPos, ref Vector3 hintPos, ref Vector3 hintNormal, ref Vector3 midPos, ref float bodyWeight)
    {
        (hintPos, hintNormal, midPos, bodyWeight) = (default, default, default, 1);
        if (!useRealIK)
            TakeTargets(ref hintPos, ref midPos);
    }

    /// <summary>
    /// Changes only what has a node in the scene; the rest keeps the zeros that the caller set.
    /// Feet and hands share these targets, and Open supplies IKTarget but no IKMidBentHint.
    /// </summary>
    void TakeTargets(ref Vector3 hintPos, ref Vector3 midPos)
    {
        if (IKTarget)
            hintPos = IKTarget!.Transform.Position;
        if (IKMidBentHint)
            midPos = IKMidBentHint!.Transform.Position;
    }
}
