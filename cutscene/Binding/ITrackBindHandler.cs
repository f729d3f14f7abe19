using DAraz;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

/// <summary>What a cutscene gives its tracks.</summary>
public interface ITrackBindHandler
{
    /// <summary>By which names of clips tell whose they are.</summary>
    string FemaleStr { get; }
    string MaleStr { get; }

    TimelineDirector? director { get; }

    /// <summary>A curtain, a frame or the like over the whole screen. It goes with the cutscene.</summary>
    VeltTask<Scenode?> AsyncLoadUI(string? name, uint token, EUiLayer uiLayer);

    bool LoadedUiSetContains(string name);

    /// <returns>null for somebody who has no part in it</returns>
    VeltTask<ActorModelData?> LoadActorModelDataAsync(string actorName, ZCancelSource cancelSource);

    /// <summary>The object goes with the cutscene.</summary>
    void TempGoListAdd(Scenode go);

    bool TryGetActorModelData(string? actorName, out ActorModelData actorModel);

    /// <summary>The cutscene's own settings of the picture, none of which count until a track sets them.</summary>
    VeltTask<T?> GetVolume<T>(ZCancelSource cancelSource) where T : VolumeComponent;

    /// <summary>An object that follows a bone or point of the model, once its binder knows it.</summary>
    VeltTask<Scenode> CreateHandle(string bindName, ZModel model, ZCancelSource cancelSource);

    ref HandleBindData GetHandleBindData(Scenode handle);
}
