using DAraz;
using Halvor;

namespace Orvex.ZGame.Timeline;

// Some cutscenes are stages for any body.
partial class TimelineController
{
    /// <summary>Says which models play the parts of these numbers from the next time on that the cutscene gets ready.</summary>
    public void SetDialogueModelData(IReadOnlyDictionary<int, int> data)
    {
        foreach (var part in ActorBindingList)
            if (part.ActorType == EActorType.DialogueModel && data.TryGetValue(part.IndexId, out var modelId))
                part.ModelId = modelId;
    }

    /// <summary>The model stays its owner's. Somebody else may have had the part before.</summary>
    public void BindDialogueModel(int indexId, ZModel model)
    {
        foreach (var part in ActorBindingList)
        {
            if (part.ActorType != EActorType.DialogueModel || part.IndexId != indexId || NameOf(part) is not { } name)
                continue;
            if (actorModelDict_.Remove(name, out var before))
                ResetActor(before);
            var actor = new ActorModelData(part, model);
            actorModelDict_.Add(name, actor);
            if (actor.Scenode is { Transform.Parent: null })
                actor.RefreshModelPos();
        }
    }

    public bool IsSameDialogueModel(int bindIndex, ZModel model) =>
        ActorBindingList.Find(part => part.ActorType == EActorType.DialogueModel && part.IndexId == bindIndex) is { } found
        && TryGetActorModelData(NameOf(found), out var actor) && actor.Model == model;

    /// <summary>The part is played by another body from the next time on that the cutscene gets ready.</summary>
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
        if (actorModelDict_.Remove(part.EditorData.Name ?? "", out var actor))
            GiveBack(actor);
    }

    /// <summary>The stage and its cameras fit a body of this kind.</summary>
    public void SetScaleByModel(int modelId)
    {
        if (ModelTableBase.Rows.TryGetValue(modelId, out var row))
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

    static string? NameOf(ExtraBindingActor part) => part.BindingKey is { } group && group ? group.Name : null;
}
