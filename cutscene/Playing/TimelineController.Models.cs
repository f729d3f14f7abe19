using VeltEngine;
using DAraz;
using Halvor;
using Orvex.Utility;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

// Some cutscenes are stages for any body.
partial class TimelineController
{
    /// <summary>The model stays its owner's. Somebody else may have had the part before.</summary>
    public void BindDialogueModel(int indexId, ZModel model)
    {
        foreach (var part in ActorBindingList)
            if (part.ActorType == EActorType.DialogueModel && part.IndexId == indexId)
                Bind(part, model);
    }

    public bool IsSameDialogueModel(int bindIndex, ZModel model) =>
        ActorBindingList.Find(part => part.ActorType == EActorType.DialogueModel && part.IndexId == bindIndex) is { } found && actorModelDict_.GetValueOrDefault(NameOf(found))?.Model == model;

    /// <summary>The part of the number is played by another body from the next time on that the cutscene gets ready.</summary>
    public void ChangeModel(int index, int modelId)
    {
        if ((uint)index >= (uint)ActorBindingList.Count)
        {
            ZDebug.LogError($"[TimelineController]ChangeModel index:{index}  modelId:{modelId} out of range");
            return;
        }
        var part = ActorBindingList[index];
        if (part.ActorType != EActorType.Model)
        {
            ZDebug.LogError($"[TimelineController]ChangeModel index:{index}  modelId:{modelId} actorType is not Model");
            return;
        }
        part.ModelId = modelId;
        if (!actorModelDict_.Remove(NameOf(part), out var actor) || actor.Model is not { } model)
            return;
        loadedModelList_.Remove(model);
        ZModelManager.Instance.ReturnModel(ref actor.Model);
    }

    /// <summary>The stage and its cameras fit a body of this kind.</summary>
    public void SetScaleByModel(int modelId)
    {
        if (ModelTableBase.GetTable(false)!.TryGetValue(modelId, out var row))
            SetScale(row.ModelCutsTemScale == 0 ? 1 : row.ModelCutsTemScale);
    }

    /// <summary>Bodies keep their own size.</summary>
    public void SetScale(float scaleValue)
    {
        if (CameraRoot is not { } cameras || !cameras || ActorRoot is not { } places || !places)
            return;
        cameras.LocalScale = places.LocalScale = Vector3.One * scaleValue;
        foreach (var part in ActorBindingList)
            if (part.Holder is { } place && place)
                place.LocalScale = Vector3.One / scaleValue;
    }

    static string NameOf(ExtraBindingActor part) => part.BindingKey is { } group && group ? group.Name : part.EditorData.Name ?? "";

    async VeltTask LoadActors(ZCancelSource cancelSource)
    {
        foreach (var part in ActorBindingList)
            if (part.ActorType == EActorType.Model && !actorModelDict_.ContainsKey(NameOf(part)) && await ZModelManager.Instance.GenerateModelAsync(part.ModelId, true) is { } model)
            {
                loadedModelList_.Add(model);
                Bind(part, model);
            }
    }

    void Bind(ExtraBindingActor part, ZModel model)
    {
        var actor = actorModelDict_[NameOf(part)] = new(part, model);
        actor.RefreshModelPos();
        foreach (var track in TimelineAsset?.OutputTracks ?? [])
            if (track is AnimationTrack && track.Group == part.BindingKey)
                director!.SetBinding(track, actor.WholeAnim);
    }
}
