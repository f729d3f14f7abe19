using System.Runtime.InteropServices;

namespace Halvor.Rendering;

/// <summary>Knows all lamps of the present scenes, and tells shaders of those that matter to a camera whenever these change.</summary>
public sealed partial class MultiLightManager
{
    internal const int MostLights = 64, FewestLights = 4;

    static readonly int lightCount = Shader.PropertyId("g_MultiLightCount"), colors = Shader.PropertyId("g_AddLightColorsMobile"), directions = Shader.PropertyId("g_AddLightDirectionsMobile"),
        attenuations = Shader.PropertyId("g_AddLightAttenuationsMobile"), spotDirections = Shader.PropertyId("g_AddLightSpotDirsMobile"), spotAngles = Shader.PropertyId("g_AddLightSpotAngleMobile"),
        shadowInfo = Shader.PropertyId("g_AddLightShadowInfo");

    readonly Dictionary<Light, MultiLight> lightDict_ = [];
    readonly List<MultiLightInfo> lightInfoList_ = [];
    readonly Vector4[] v4Colors_ = new Vector4[MostLights], v4Direction_ = new Vector4[MostLights], v4Attenuation_ = new Vector4[MostLights], v4SpotDir_ = new Vector4[MostLights],
        v4SpotAngle_ = new Vector4[MostLights], v4ShadowInfo_ = new Vector4[MostLights];
    readonly List<Light> additionalLightList_ = [];
    bool takesOver, needRefresh_ = true;

    public static MultiLightManager Instance { get; } = new();

    /// <summary>Metres along one side of the ground round the camera on which lamps shine.</summary>
    public float SceneSize { get; set; } = 400;

    /// <summary>Only few, and of these only those that are meant for it.</summary>
    public bool UseGridLow
    {
        get;
        set
        {
            needRefresh_ |= field != value;
            field = value;
        }
    }

    public MultiLightLayer CurLightLayer
    {
        get;
        set
        {
            if (field == value)
                return;
            (field, needRefresh_) = (value, true);
            Share();
        }
    } = MultiLightLayer.CommonScene;

    /// <summary>Those that cast shadows at present; at most as many as the <see cref="ShadowAdditionalPass"/> has maps.</summary>
    internal List<Light> AdditionalShadowLights => additionalLightList_;

    Span<MultiLightInfo> Infos => CollectionsMarshal.AsSpan(lightInfoList_);
    int Most => UseGridLow ? FewestLights : MostLights;

    public void AddLight(MultiLight light)
    {
        if (!lightDict_.TryAdd(light.Light!, light))
            return;
        light.InfoIndex = lightInfoList_.Count;
        lightInfoList_.Add(new MultiLightInfo(light));
        MarkDirty(light);
        Share(light);
    }

    public void RemoveLight(MultiLight light)
    {
        if (light.InfoIndex < 0)
            return;
        lightDict_.Remove(light.Light!);
        // The last record takes its place.
        lightInfoList_[light.InfoIndex] = lightInfoList_[^1];
        lightInfoList_[light.InfoIndex].Owner.InfoIndex = light.InfoIndex;
        lightInfoList_.RemoveAt(lightInfoList_.Count - 1);
        light.InfoIndex = -1;
        needRefresh_ = true;
    }

    /// <summary>The lamp has moved or shines otherwise.</summary>
    public void MarkDirty(MultiLight light)
    {
        if (light.InfoIndex < 0)
            return;
        Infos[light.InfoIndex].Refresh();
        needRefresh_ = true;
    }

    /// <summary>Lamps that are faded together have another brightness.</summary>
    public void IntensityRefresh(ReadOnlySpan<Light?> lights)
    {
        foreach (var lamp in lights)
            if (lamp is not null && lightDict_.TryGetValue(lamp, out var light))
                MarkDirty(light);
    }

    /// <summary>Plain lamps belong to the land, but for those that stand on a stage.</summary>
    internal bool Shines(Light lamp) =>
        CurLightLayer != MultiLightLayer.VirtualScene || lightDict_.ContainsKey(lamp) || lamp.Scenode.Layer == ZLayerUtils.LAYER_UNREALSCENE;

    /// <summary>All is chosen and told anew.</summary>
    public void SetNeedRefresh() => needRefresh_ = true;

    /// <summary>From now on the engine leaves the lamps to this class.</summary>
    internal void Init() => TakeOver(true);

    internal void UnInit()
    {
        TakeOver(false);
        lightAreaTex_.Clear();
        Shader.SetGlobalInt(lightCount, 0);
    }

    void TakeOver(bool on)
    {
        takesOver = needRefresh_ = needRefreshStaticLight_ = on;
        Share();
    }

    /// <summary>Leaves to the engine what is not looked after here.</summary>
    void Share()
    {
        foreach (ref readonly var info in Infos)
            Share(info.Owner);
    }

    void Share(MultiLight light) => light.LeaveToEngine(!takesOver, (light.Layer & CurLightLayer) != 0);

    /// <summary>The chosen lamps under the names that all shaders share.</summary>
    void Upload(CommandList cmd)
    {
        for (var i = 0; i < chosen.Count; i++)
        {
            ref readonly var info = ref Infos[chosen[i].Info];
            (v4Colors_[i], v4Direction_[i], v4Attenuation_[i], v4SpotDir_[i], v4SpotAngle_[i]) = (info.v4Colors, info.v4Direction, info.v4Attenuation, info.v4SpotDir, info.v4SpotAngleData);
            v4ShadowInfo_[i] = new Vector4(additionalLightList_.IndexOf(chosen[i].Light), 0);
        }
        cmd.SetGlobalInt(lightCount, chosen.Count);
        cmd.SetGlobalVectors(colors, v4Colors_);
        cmd.SetGlobalVectors(directions, v4Direction_);
        cmd.SetGlobalVectors(attenuations, v4Attenuation_);
        cmd.SetGlobalVectors(spotDirections, v4SpotDir_);
        cmd.SetGlobalVectors(spotAngles, v4SpotAngle_);
        cmd.SetGlobalVectors(shadowInfo, v4ShadowInfo_);
    }
}
