using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>Stands at the object of a cutscene and gives its parts to models.</summary>
public sealed class TimelineController : VeltBehaviour
{
    public List<ExtraBindingActor> ActorBindingList = [];

    readonly Dictionary<ExtraBindingActor, ZModel> actorModelDict_ = [];
    ZModel? ownModel;

    /// <summary>The model stays its owner's. Somebody else may have had the part before.</summary>
    public void BindDialogueModel(int indexId, ZModel model)
    {
        foreach (var part in ActorBindingList)
            if (part.ActorType == EActorType.DialogueModel && part.IndexId == indexId)
                Bind(part, model);
    }

    public bool IsSameDialogueModel(int bindIndex, ZModel model) =>
        ActorBindingList.Find(part => part.ActorType == EActorType.DialogueModel && part.IndexId == bindIndex) is { } found && actorModelDict_.GetValueOrDefault(found) == model;

    /// <summary>Gives the first part that is open to anybody to a body made for it.</summary>
    public async VeltTask ChangeModel(int modelId)
    {
        if (ActorBindingList.Find(part => part.ActorType == EActorType.Model) is not { } part)
            return;
        var model = await ZModelManager.Instance.GenerateModelAsync(modelId, true);
        if (this)
            (ownModel, model) = (model, ownModel);
        ZModelManager.Instance.ReturnModel(ref model);
        if (ownModel != null)
            Bind(part, ownModel);
    }

    protected override void OnDestroy() => ZModelManager.Instance.ReturnModel(ref ownModel);

    void Bind(ExtraBindingActor part, ZModel model)
    {
        actorModelDict_[part] = model;
        if (part.Holder is { } place && place)
        {
            model.SetAttrGoPosition(place.Position);
            model.SetAttrGoRotation(place.Rotation);
        }
        if (Scenode.GetComponentInChildren<TimelineDirector>(true) is { Asset: TimelineAsset timeline } director)
            foreach (var track in timeline.OutputTracks)
                if (track is AnimationTrack && track.Group == part.BindingKey)
                    director.SetBinding(track, (model.AnimComp as AnimComp)?.Animator);
    }
}
