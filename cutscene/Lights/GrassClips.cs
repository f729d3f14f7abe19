/*
 * Clears grass during a cutscene in two ways: by distance, through the land's grassCutParams_, and
 * by a mask texture, through global shader state. In both behaviours Changed gives the thing to be
 * altered, or null when it isn't there, Remember returns the action that undoes the change, and
 * Change writes the clip's values. A texture clip has nothing to change until its track has loaded
 * the picture in AsyncBind.
 */
using DAraz;
using Halvor.Rendering;
using Magic;
using Orvex.Core;
using VeltEngine;
using ZResource;
using Action = System.Action;

namespace Cutscene;

// Clips that take grass out of the way.

public sealed class CullGrassTrack : TrackAssetEx<CullGrassBehaviour>;
public sealed class CullGrassClip : PlayableAssetEx<CullGrassBehaviour>;

/// <summary>Nothing grows near the camera.</summary>
[Serializable]
public sealed class CullGrassBehaviour : ChangeBehaviour
{
    /// <summary>Metres without any, and those in which it is small behind.</summary>
    public float cullDistance, fadeDistance;

    private protected override object? Changed => FarshoreEnvInterface.instance?.EnvMgr?.GlobalParams;

    private protected override Action Remember()
    {
        // The undo holds the very object that was read here, so it writes back to that one even if
        // the instance has been replaced since. Changed must have been non-null before this runs.
        var (land, before) = (FarshoreEnvInterface.instance!.EnvMgr!.GlobalParams!, FarshoreEnvInterface.instance.EnvMgr.GlobalParams!.grassCutParams_);
        return () => land.grassCutParams_ = before;
    }

    private protected override void Change()
    {
        if (FarshoreEnvInterface.instance?.EnvMgr?.GlobalParams is { } land)
            (land.grassCutParams_.X, land.grassCutParams_.Y) = (cullDistance, fadeDistance);
    }
}

public sealed class TextureCullGrassTrack : TrackAssetEx<TextureCullGrassBehaviour>, IAsyncBindable
{
    /// <summary>The better grades alone have grass enough to need it.</summary>
    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        if (GlobalParameters.SceneLowQuality)
            return;
        // Gives back what an earlier bind loaded before the loop overwrites Texture. On low
        // quality the method has already returned, so nothing is loaded.
        UnBind();
        foreach (var clip in Clips)
            if (clip.Asset is TextureCullGrassClip { behaviour: { TextureAddress: { Length: > 0 } address } own })
                own.Texture = await ZResLoader.Instance.LoadAssetAsync<Texture>(address, cancelSource.CreateToken());
    }

    public void UnBind()
    {
        foreach (var clip in Clips)
            if (clip.Asset is TextureCullGrassClip { behaviour: { TextureAddress.Length: > 0 } own })
                ZResLoader.Instance.ReleaseAsset(ref own.Texture);
    }
}

public sealed class TextureCullGrassClip : PlayableAssetEx<TextureCullGrassBehaviour>;

/// <summary>Nothing grows where a picture on the ground is white.</summary>
[Serializable]
public sealed class TextureCullGrassBehaviour : ChangeBehaviour
{
    const string Keyword = "_ENABLE_VEGETATIONCULL";

    static readonly int mask = Shader.PropertyId("_VegatatuibCullTexture"), place = Shader.PropertyId("_GrasCullParams");

    public Vector3 Position;
    public float Width, Height;
    public string? TextureAddress;
    public Texture? Texture;

    /// <summary>
    /// Null while the track has loaded no picture. The keyword serves as the target because the
    /// state that is changed is global, and so the same for each of these clips.
    /// </summary>
    private protected override object? Changed => Texture is not null ? Keyword : null;

    private protected override Action Remember()
    {
        Shader.EnableKeyword(Keyword);
        return () => Shader.DisableKeyword(Keyword);
    }

    private protected override void Change()
    {
        Shader.SetGlobalTexture(mask, Texture);
        // Width 40, Height 20 and Position (5, 3, 7) give (40, 20, 5, 7); Position.Y plays no
        // part.
        Shader.SetGlobalVector(place, new Vector4(Width, Height, Position.X, Position.Z));
    }
}
