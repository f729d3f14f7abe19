/*
 * Watches whether the main camera is inside a collider and, while it is, paints the sky and
 * further renderers in a configured style and freezes the weather time. Update compares the
 * present answer with isInside, so Enter and Leave run once per change, and Cross moves a running
 * style change on. Apply mixes the current and the target style into a private config and writes
 * that to shared materials. virtCount_ is shared by the instances, so that the last space to be
 * left resets the fog mask and the environment.
 */
using ZPhysx.Velt;

namespace Halvor.Rendering;

/// <summary>A dream, a memory, a stage: while the camera is inside its collider, the sky is a painted one and time stands.</summary>
public sealed class FarshoreEnvVirtualCom : VeltBehaviour
{
    static readonly int mainTexture = Shader.PropertyId("_MainTex"), mainColor = Shader.PropertyId("_MainColor");

    /// <summary>Spaces that hold the camera; they may lie in each other.</summary>
    static int virtCount_;

    [SerializeField] MeshRenderer? skyRenderer_;
    [SerializeField] Renderer?[] customRenderers_ = [];
    [SerializeField] ColliderProxy? colldier_;
    /// <summary>How the picture looks inside.</summary>
    public Volume? Volume;
    [SerializeField] bool replaceBackGround_;
    [SerializeField] Texture2D? originalTex_;
    /// <summary>Without it the sky stays as it is painted.</summary>
    [SerializeField] bool useVirtualConfig_ = true;
    [SerializeField] FarshoreEnvVirtualConfig?[] virtualConfigData_ = [];
    /// <summary>From one style to the next.</summary>
    [SerializeField] KeyframeCurve transitionCurve_ = KeyframeCurve.Linear(0, 0, 1, 1);
    [SerializeField] int initialIndex_;
    FarshoreEnvVirtualConfig? virtualConfig_;
    /// <summary>
    /// An initStyle_ of -1 means that no style was asked for; Enter then takes initialIndex_.
    /// </summary>
    int initStyle_ = -1, tarConfigIndex_;
    float curCrossTime_, crossSpeed_ = 1;
    bool isInside, isCrossing;

    public MeshRenderer? VirtualSkyRenderer => skyRenderer_;

    public int CurConfigIndex { get; private set; }

    /// <summary>At once when the camera comes, if it is not there yet.</summary>
    public void SwitchVirtualStyle(int targetID, float speed)
    {
        crossSpeed_ = speed;
        if (!isInside)
            initStyle_ = targetID;
        else if (StyleAt(targetID) is not null)
            (initStyle_, tarConfigIndex_, isCrossing) = (targetID, targetID, true);
    }

    public void SetBackGround(Texture? texture)
    {
        if (!replaceBackGround_)
            return;
        if (skyRenderer_ is null || texture is null)
            ZDebug.LogError("虚拟场景天空盒没有绑定或者设置空纹理！");
        // Writes to the shared material, so the picture outlives this component and shows on other
        // renderers with that material; enabling and disabling therefore put the original back.
        skyRenderer_?.SharedMaterial?.SetTexture(mainTexture, texture);
    }

    public void ResetBackGround() => SetBackGround(originalTex_);

    protected override void OnEnable()
    {
        colldier_ ??= GetComponent<ColliderProxy>();
        Volume ??= GetComponent<Volume>();
        if (replaceBackGround_)
            ResetBackGround();
    }

    protected override void OnDisable()
    {
        // Update no longer runs once disabled, so without this the count and the hold on the time
        // would stay taken.
        if (isInside)
            Leave();
        (initStyle_, crossSpeed_) = (-1, 1);
        if (virtualConfig_ is not null)
            Destroy(virtualConfig_);
        virtualConfig_ = null;
        if (replaceBackGround_)
            ResetBackGround();
    }

    protected override void Update()
    {
        if (colldier_ is not { Enabled: true } space || Camera.Main is not { } camera)
            return;
        var holds = Holds(space, camera.Transform.Position);
        if (holds && !isInside)
            Enter();
        else if (!holds && isInside)
            Leave();
        if (isInside && isCrossing)
            Cross();
    }

    /// <summary>
    /// Shrinks the bounds by the radius to a core and asks whether the point lies within that
    /// radius of it. A ball of radius 2 has a core of 0: (1, 1, 1) is 1.73 away and inside, (1.5,
    /// 1.5, 0) is 2.12 away and outside. For a box the radius is 0, so the point must equal its own
    /// clamped copy, and the walls count as inside.
    /// </summary>
    static bool Holds(ColliderProxy space, Vector3 point)
    {
        var (own, reach) = (space.Transform.InverseTransformPoint(point) - space.LocalBounds.Center, space.LocalBounds.Extents);
        // Balls and capsules have no corners.
        var round = space is SphereColliderProxy or CapsuleColliderProxy ? reach.X : 0;
        var core = Vector3.Max(reach - Vector3.One * round, Vector3.Zero);
        return (own - Vector3.Min(Vector3.Max(own, -core), core)).Length <= round;
    }

    void Enter()
    {
        isInside = true;
        virtCount_++;
        ZVirtualFogMaskPass.Instance?.isVirtualScene = true;
        FarshoreEnvInterface.instance?.SetVirtualComp(this);
        FarshoreEnvInterface.instance?.FrozenWeatherTime(true, this);
        // Both indices start equal, so Apply(0) shows one style unmixed.
        CurConfigIndex = tarConfigIndex_ = initStyle_ >= 0 ? initStyle_ : initialIndex_;
        Apply(0);
    }

    void Leave()
    {
        isInside = isCrossing = false;
        curCrossTime_ = 0;
        // Each gives back its own hold on the time.
        FarshoreEnvInterface.instance?.FrozenWeatherTime(false, this);
        // Inside two nested spaces the count is 2; leaving one makes it 1 and stops here, leaving
        // the other makes it 0 and resets.
        if (--virtCount_ > 0)
            return;
        ZVirtualFogMaskPass.Instance?.isVirtualScene = false;
        FarshoreEnvInterface.instance?.SetVirtualComp(null);
        FarshoreEnvInterface.instance?.ResetEnvConfig();
    }

    void Cross()
    {
        // A speed of 0 or less jumps past the end and finishes in this frame. With the default
        // curve and speed 2, a quarter of a second gives time 0.5 and share 0.5, and half a second
        // ends the change.
        curCrossTime_ = crossSpeed_ <= 0 ? float.MaxValue : curCrossTime_ + Time.DeltaTime * crossSpeed_;
        var end = transitionCurve_.Length > 0 ? transitionCurve_[transitionCurve_.Length - 1].Time : 0;
        // The last step is exactly 1 whatever value the curve ends on, so the target style is
        // reached in full.
        Apply(curCrossTime_ >= end ? 1 : Mathf.Clamp01(transitionCurve_.Evaluate(curCrossTime_)));
        if (curCrossTime_ < end)
            return;
        (CurConfigIndex, curCrossTime_, isCrossing) = (tarConfigIndex_, 0, false);
    }

    void Apply(float share)
    {
        if (StyleAt(CurConfigIndex) is not { } from || StyleAt(tarConfigIndex_) is not { } to)
            return;
        virtualConfig_ ??= new FarshoreEnvVirtualConfig();
        virtualConfig_.Blend(from, to, share);
        if (skyRenderer_?.SharedMaterial is { } sky)
            virtualConfig_.WriteTo(sky);
        // The loop below indexes both lists by the same number, so they must be equally long.
        if (virtualConfig_.CustomRenderProps.Count != customRenderers_.Length)
            return;
        for (var i = 0; i < customRenderers_.Length; i++)
            customRenderers_[i]?.SharedMaterial?.SetColor(mainColor, virtualConfig_.CustomRenderProps[i].color);
    }

    /// <summary>
    /// The cast turns -1 into 4294967295, so one comparison refuses negative and too large indices
    /// alike.
    /// </summary>
    FarshoreEnvVirtualConfig? StyleAt(int index) => useVirtualConfig_ && (uint)index < (uint)virtualConfigData_.Length ? virtualConfigData_[index] : null;
}
