/*
 * Ties a number in the registry to the template asset that describes the body, and pools the
 * objects that hold the pair. Load fetches the asset, has the registry create the body, and hands
 * both to Rent; OnRecycle destroys the one and releases the other. In between, the methods pass
 * places, bones and attachments on to the registry under that number. A number of 0 means that
 * there is no body.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A body of the crowd, which the registry knows by its number, with what its template says of it. Both go back together.</summary>
public sealed partial class ECSZModelScenode : ZModelScenodeBase, IObjPooled
{
    internal const string TANSCOLLECT_DIR = "transcollect/";

    static readonly ZObjectPool<ECSZModelScenode> pool_ = new(static () => new ECSZModelScenode(), 0, 0);

    uint ecsUid_;
    /// <summary>
    /// Owned by the body from Rent until OnRecycle releases it.
    /// </summary>
    ZModelTransCollectAsset? transCollectAsset_;

    /// <summary>0 for none.</summary>
    public uint ECSUid => ecsUid_;

    /// <summary>What the template says; null for nothing.</summary>
    public ZModelTransCollectAsset? TransCollect => transCollectAsset_ is { } asset && asset ? asset : null;

    /// <param name="asset">goes with the body from now on</param>
    public static ECSZModelScenode Rent(uint ecsUid, ref ZModelTransCollectAsset? asset)
    {
        // The assignment below also sets the caller's variable to null, so that just one owner is
        // left to release the asset.
        var body = pool_.Rent();
        (body.ecsUid_, body.transCollectAsset_, asset) = (ecsUid, asset, null);
        // The owner shows it when it is dressed.
        body.SetLayer(ZLayerUtils.LAYER_INVISIBLE, false);
        // SetMesh turns motion vectors on, but the rendering mask is still 0 at this point, so the
        // body stays hidden.
        if (body.TransCollect is { Mesh: { } own } collect)
            body.SetMesh(own, collect.Bones, false);
        return body;
    }

    /// <summary>
    /// "a/b/hero" gives "hero", and a name without a slash comes back whole, since -1 + 1 is 0. An
    /// address that ends in a slash gives "", which Load refuses.
    /// </summary>
    internal static string NameOf(string address) => address[(address.LastIndexOf('/') + 1)..];

    /// <param name="address">that of the template; its last part names the body</param>
    /// <returns>null when it cannot be had</returns>
    internal static async VeltTask<ECSZModelScenode?> Load(string address, bool useCulling, LoadTurn turn)
    {
        var name = NameOf(address);
        if (name == "")
        {
            ZDebug.LogError("invalid path, loadName={0}", address);
            return null;
        }
        var asset = await ZResLoader.Instance.LoadAssetAsync<ZModelTransCollectAsset>(TANSCOLLECT_DIR + name, turn.NewToken());
        if (asset == null)
            return null;
        try
        {
            var uid = await ECSModelResourceManager.CreateECSModel(name, useCulling, turn.Source);
            // The turn may end during the wait. The new body is then known to nobody else and must
            // be destroyed here; the exception keeps the caller from taking this for a failed load
            // and replacing the body it has.
            if (turn.IsOver)
            {
                ECSModelResourceManager.DestroyECSModel(uid);
                throw ZCancelSource.CancelException;
            }
            if (uid != 0)
                return Rent(uid, ref asset);
            ZDebug.LogError("{0} CreateECSModel failed", name);
            return null;
        }
        finally
        {
            // After a successful Rent the variable is null and the body keeps the asset; when
            // creation fails or is cancelled, this gives it back.
            ZResLoader.Instance.ReleaseAsset(ref asset);
        }
    }

    public static void Return(ref ECSZModelScenode? body) => pool_.Return(ref body);

    public void Recycle() => pool_.Recycle(this);

    public void OnRent() { }

    public void OnRecycle()
    {
        // The number and the looks are cleared along with this. If the old mesh stayed, SetMesh
        // would take the same mesh for shown already, and the next body would never get it.
        ECSModelResourceManager.DestroyECSModel(ecsUid_);
        ZResLoader.Instance.ReleaseAsset(ref transCollectAsset_);
        (ecsUid_, shareMesh_, renderingLayerMask_, updateWhenOffscreen_, skinnedMotionVectors_) = (0, null, 0, false, false);
    }

    public int GetInstanceID() => (int)ecsUid_;

    /// <summary>Others hang on bodies by their bones; those of another kind have none for it.</summary>
    public bool SetParent(ZModelScenodeBase son, string parentName)
    {
        // The son must be a crowd body with a number, and this body must have the bone; otherwise
        // nothing is changed and the caller gets false.
        if (son is not ECSZModelScenode body || body.ecsUid_ == 0 || !HasBoneTransform(parentName))
            return false;
        ECSModelResourceManager.AttachBone(body.ecsUid_, ecsUid_, FixedStringExtensions.CalculateHash128(parentName));
        // Puts the son right on the bone, so any offset has to be set after this call.
        ECSModelResourceManager.SetTransform(body.ecsUid_, Vector3.Zero, Quaternion.Identity, Vector3.One);
        return true;
    }

    /// <summary>
    /// Attaching to number 0 takes the body off; its place is not reset here.
    /// </summary>
    public void LeaveParent() => ECSModelResourceManager.AttachBone(ecsUid_, 0, default);

    public void SetLocalPosition(Vector3 position) => ECSModelResourceManager.SetPosition(ecsUid_, position);
    public void SetLocalRotation(Quaternion rotation) => ECSModelResourceManager.SetRotation(ecsUid_, rotation);
    public void SetLocalEuler(Vector3 euler) => SetLocalRotation(Quaternion.Euler(euler));
    public void SetLocalScale(Vector3 scale) => ECSModelResourceManager.SetScale(ecsUid_, scale);

    /// <summary>
    /// An empty or null name is refused without asking the registry. The setters that take a bone
    /// name rely on this and do nothing for a bone that is not there.
    /// </summary>
    public bool HasBoneTransform(string? name) => !string.IsNullOrEmpty(name) && ECSModelResourceManager.HasTransform(ecsUid_, name);

    public void SetLocalScale(string transName, Vector3 scale)
    {
        // The bone is looked up by its name but written to by the hash of that name.
        if (HasBoneTransform(transName))
            ECSModelResourceManager.SetScale(ecsUid_, scale, FixedStringExtensions.CalculateHash128(transName));
    }

    public void SetLocalPosition(string transName, Vector3 position)
    {
        if (HasBoneTransform(transName))
            ECSModelResourceManager.SetPosition(ecsUid_, position, FixedStringExtensions.CalculateHash128(transName));
    }

    /// <summary>
    /// Null is passed on as the empty name, which this method does not refuse as HasBoneTransform
    /// does.
    /// </summary>
    public bool TryBindTransform(string? name, ref BoneTransformBinder binder) => ECSModelResourceManager.TryBindTransform(ecsUid_, name ?? "", ref binder);

    public void UnBindTransform(string? boneName, ref BoneTransformBinder binder)
    {
        ECSModelResourceManager.UnbindTransform(ecsUid_, boneName ?? "", ref binder);
        // Comes last, because the registry is handed the binder as it was bound.
        binder.Clear();
    }

    public bool TryGetMountNamesByKey(string subName, ref ZList<string> list) => MountNames.TryAddGroup(TransCollect?.MultMountNameDict, subName, list);
    public bool TryGetVehicleMountNames(int index, ref ZList<string> list) => MountNames.TryAddSeat(TransCollect?.VehicleMountTransList, index, list);

    /// <summary>What is taken off may be told to stop when it is gone.</summary>
    public void SetDynamicBone(bool enable)
    {
        if (ecsUid_ != 0)
            ECSModelResourceManager.SetSwitchEnable(ecsUid_, ECSModelSwitchData.ESwitch.DynamicBone, enable);
    }

    /// <summary>All that swings keeps off the shapes of those who wear it.</summary>
    public void SetDynamicBoneSetCollider(bool enable, ZModelScenodeBase other, Dictionary<string, List<string>> colliders) { }
    public void SetClip(string? clipName) { }
    public void SetTemplate(string chain, DBJTemplate template) { }
}
