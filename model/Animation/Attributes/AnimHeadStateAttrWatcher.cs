/*
 * Gives a face its template and clip prefix when the watcher is created, and later plays the clips
 * that the head state attribute holds. Humans get both values from their head attribute and
 * gender, while the two NPC kinds read them from table rows found through the model id.
 */
using Halvor;
using Orvex.Utility.Quality;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Faces show what their attributes say.</summary>
public sealed class AnimHeadStateAttrWatcher : ZModelAttrWatcher
{
    const string ANIMTPL = "animtpl/", Man = "as_m_emo_m100-00_", Woman = "as_f_emo_f200-00_";

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelAnimHeadState);

    protected override void OnCreate()
    {
        switch (Model.ModelType)
        {
            case EModelType.EHuman when Model.GetAttr<string>(EModelHead) is { Length: > 0 } head:
                // With head h01, an EF model gets animtpl/h01 and the Woman prefix; any other
                // gender gets the Man prefix.
                Take(ANIMTPL + head, Model.ModelGender == EModelGender.EF ? Woman : Man);
                break;
            case EModelType.ENpc when Row is { } id && ModelNpcTableBase.Rows.TryGetValue(id, out var npc):
                Take(npc.AnimHeadTemplate, npc.EmoPrefix);
                break;
            case EModelType.EWpNpc when Row is { } id && ModelWpNpcTableBase.Rows.TryGetValue(id, out var armed):
                Take(armed.AnimHeadTemplate, armed.EmoPrefix);
                break;
        }
    }

    public override void OnAttrChanged()
    {
        if (Model.AnimHeadComp is not { } face)
            return;
        // This comes before the data check, so the history is cleared even when the attribute
        // holds nothing.
        if (Model.IsPlayerOrShow)
            QualityGradeSetting.ClearAAHistory();
        if (Model.GetAttr<AnimHeadData>(EModelAnimHeadState) is not { } data)
            return;
        // Data without clips asks for the default face; with clips, a lastInterval of about -1
        // turns the last argument true.
        if (data.headClips.Count == 0)
            face.PlayDefault();
        else
            face.PlayManualClips(data.headClips, data.clipWeights, data.animHeadLayerBase, data.fadeDuration, data.lastInterval, Mathf.Approximately(data.lastInterval, -1));
    }

    /// <summary>
    /// Null when the model id has no template, which keeps both NPC cases from matching.
    /// </summary>
    int? Row => ZModelTableMgr.Instance.TryGetModelTmpletId(Model.GetAttr<int>(EModelID), out var id) ? id : null;

    void Take(string template, string prefix)
    {
        Model.SetAttr(EModelAnimHeadTemplate, template);
        // Parts of the face may have said it already.
        if (string.IsNullOrEmpty(Model.GetAttr<string>(EModelAnimHeadBasePrefix)))
            Model.SetAttr(EModelAnimHeadBasePrefix, prefix);
    }
}
