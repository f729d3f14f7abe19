namespace Halvor.Rendering;

/// <summary>What a scene tells all shaders: how its surfaces take the light, what its land looks like, and where somebody walks through its plants.</summary>
public sealed partial class ZGlobalParamsMono : VeltBehaviour
{
    const int Keys = 3;
    const float SamePlace = 1e-5f;

    static readonly int snakePoint = Shader.PropertyId("_SnakePoint"), snakeForce = Shader.PropertyId("_SnakeForce"), playerPos = Shader.PropertyId("_PlayerPos"),
        grassCut = Shader.PropertyId("_GrassCutClippingParams");

    [SerializeField] ZGlobalLightParamsSettings globalParameters_ = new();
    [SerializeField] float snakeRange_ = 1, recoverSpeed_ = 1;
    /// <summary>Force over time: it grows to the middle key while somebody walks, and then falls.</summary>
    [SerializeField] KeyframeCurve plantShakeCurve_ = new(new Keyframe(), new Keyframe { Time = 4, Value = 2.5f }, new Keyframe { Time = 8 });
    /// <summary>Metres round the camera without small plants, and those in which they are small behind.</summary>
    public Vector4 grassCutParams_;
    public DataAsset?[] terrainLayers = [];
    Vector3 snakePoint_, lastSnakePoint_;
    float curSnakeTime_, maxSnakeTime_, maxForceTime_;

    public static ZGlobalParamsMono? instance { get; private set; }

    public ZGlobalLightParamsSettings GlobalParameters => globalParameters_;

    protected override void OnEnable()
    {
        instance = this;
        UpdateDefaultGlobalParams();
        if (plantShakeCurve_.Length == Keys)
            (maxForceTime_, maxSnakeTime_) = (plantShakeCurve_[1].Time, plantShakeCurve_[2].Time);
    }

    protected override void OnDisable()
    {
        if (!ReferenceEquals(instance, this))
            return;
        instance = null;
        Shader.SetGlobalFloat(snakeForce, 0);
        Shader.SetGlobalVector(grassCut, default);
    }

    protected override void LateUpdate() => Shader.SetGlobalVector(grassCut, grassCutParams_);

    protected override void Update()
    {
        UpdateSnake(Time.DeltaTime);
        if (!ZGlobalParamsPass.IsRuntimeActive)
            return;
        var pass = ZGlobalParamsPass.Instance!;
        pass.UpdateWaterSpecularAttenuation(globalParameters_);
        pass.UpdateGlobalRimParams(globalParameters_);
        pass.UpdateMobileParams(globalParameters_);
    }

    /// <summary>Plants in the shade, and the edges of characters.</summary>
    public void SetAndUpdatePlantColorInfos(Color plantShadow, Color envRim)
    {
        (globalParameters_.plantShadowColor, globalParameters_.envRimColor) = (plantShadow, envRim);
        if (ZGlobalParamsPass.IsRuntimeActive)
            ZGlobalParamsPass.Instance!.UpdatePlantShadowColor(globalParameters_);
    }

    /// <summary>Counts from the next frame on.</summary>
    public void SetAndUpdateWaterSpecularAttenuation(float waterAttenuation, float oceanAttenuation, float oceanGlossness, Color fogColor, Color foamColor)
    {
        (globalParameters_.waterSpecularAttenuation, globalParameters_.oceanSpecularAttenuation, globalParameters_.oceanSpecularGlossness) = (waterAttenuation, oceanAttenuation, oceanGlossness);
        (globalParameters_.quadPC_FogColor, globalParameters_.quadPC_oceanFoamColor) = (fogColor, foamColor);
    }

    /// <param name="player">Where the player is.</param>
    /// <param name="point">Where plants are pushed aside.</param>
    public void UpdateSnakePoint(Vector3 player, Vector3 point)
    {
        if ((snakePoint_ - point).Length >= SamePlace)
        {
            snakePoint_ = point;
            var place = new Vector4(point.X, point.Y, point.Z, snakeRange_);
            Shader.SetGlobalVector(snakePoint, place);
            GrassOffsetRenderPass.Instance?.MainPosition = place;
        }
        Shader.SetGlobalVector(playerPos, player);
    }

    /// <summary>The force that plants feel; null once they stand still.</summary>
    internal float? UpdateSnake(float deltaTime)
    {
        if (plantShakeCurve_.Length != Keys)
            return null;
        if ((lastSnakePoint_ - snakePoint_).Length < SamePlace)
        {
            if (curSnakeTime_ < maxSnakeTime_)
                curSnakeTime_ += deltaTime * recoverSpeed_;
        }
        else
        {
            if (curSnakeTime_ > maxSnakeTime_)
                curSnakeTime_ = 0;
            lastSnakePoint_ = snakePoint_;
            curSnakeTime_ += curSnakeTime_ < maxForceTime_ ? deltaTime : -deltaTime;
        }
        if (curSnakeTime_ >= maxSnakeTime_)
            return null;
        var force = plantShakeCurve_.Evaluate(curSnakeTime_);
        Shader.SetGlobalFloat(snakeForce, force);
        return force;
    }
}
