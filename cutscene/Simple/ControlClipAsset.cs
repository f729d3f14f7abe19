/*
 * Puts an object into the world for the length of a clip. OnPlay loads an instance of Address and
 * then places and shows it; OnPause gives it back. Loading takes time, so OnPause may come first,
 * and the stored source and token let it cancel the load.
 */
using DAraz;
using Orvex.Utility.Quality;
using VeltEngine;
using ZResource;

namespace SimpleTimeline;

/// <summary>Something that stands in the world meanwhile.</summary>
public partial class ControlClipAsset
{
    ZCancelSource? _cancelSource;
    /// <summary>
    /// Not 0 while a load is under way; cleared when it succeeds or the clip pauses.
    /// </summary>
    uint _token;
    Scenode? _scenode;

    /// <summary>
    /// True means that the object is to be left out.
    /// </summary>
    bool CheckPlatform => IsHideOnMobile && QualityGradeSetting.CurrentPlatform != EQualityPlatform.Standalone;

    public override async VeltTask OnPlay(ZCancelSource cancelSource)
    {
        if (string.IsNullOrEmpty(Address) || CheckPlatform)
            return;
        (_cancelSource, _token) = (cancelSource, cancelSource.CreateToken());
        try
        {
            _scenode = await ZResLoader.Instance.CreateInstanceAsync(Address, _token);
        }
        catch (ZCancelException)
        {
            return;
        }
        (_cancelSource, _token) = (null, 0);
        if (_scenode is not { } made || !made)
            return;
        // Without a parent, the position and rotation below are those in the world.
        made.Transform.SetParent(null);
        made.Transform.SetPositionAndRotation(Position, Quaternion.Euler(Rotation));
        made.Transform.LocalScale = Scale;
        made.SetActive(true);
    }

    public override void OnPause()
    {
        if (_token != 0)
            _cancelSource?.CancelToken(_token);
        (_cancelSource, _token) = (null, 0);
        if (_scenode is not null)
            ZResLoader.Instance.ReleaseInstance(ref _scenode);
    }
}
