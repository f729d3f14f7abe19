/*
 * Derives clip prefixes and the template name from the names of the eye, brow and mouth parts, and
 * stores them as attributes of the model. The names are written first, and only then does Refresh
 * have the head component renew its base template and restart the expression. An empty part name
 * leaves the earlier prefix in place, and a change of brow alone starts no refresh.
 */
using Orvex.Util;
using Tiderun;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Faces of different parts have expressions of their own: the names of the parts say which.</summary>
public sealed class ModelHeadEyeAttrWatcher : ZModelAttrWatcher
{
    const string ANIMTPL = "animtpl/", HEAD = "_head_", MOUTH = "_mouth_", Female = "as_f_emo_", Male = "as_m_emo_";
    const int FACE_LEN = 7, FACE1_LEN = 4, FACE2_LEN = 2;

    // Names of mouths end in those of their teeth.
    const int ToothLength = 3;

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelHeadEye, EModelHeadMouth, EModelHeadFace, EModelHeadBrow, EModelHeadNose);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Model.AnimHeadComp is not { } face)
            return;
        var (eye, brow, mouth) = (Model.GetAttr<string>(EModelHeadEye) ?? "", Model.GetAttr<string>(EModelHeadBrow) ?? "", Model.GetAttr<string>(EModelHeadMouth) ?? "");
        if (eye != "")
            Model.SetAttr(EModelAnimHeadEyePrefix, PrefixOf(eye));
        if (brow != "")
            Model.SetAttr(EModelAnimHeadBrowPrefix, PrefixOf(brow));
        if (mouth != "")
        {
            // For a woman, as_mouth_f201_03_01 is cut to as_mouth_f201_03, which gives the
            // template animtpl/as_head_f201_03 and the prefix as_f_emo_f201-03_.
            var bare = mouth.Length > ToothLength ? mouth[..^ToothLength] : mouth;
            Model.SetAttr(EModelAnimHeadTemplate, TemplateOf(mouth, bare));
            Model.SetAttr(EModelAnimHeadMouthPrefix, PrefixOf(bare));
            Model.SetAttr(EModelAnimHeadBasePrefix, PrefixOf(bare));
        }
        Model.GetZModelComp<AnimBlinkComp>()?.UpdateBlinkClipName();
        if (eye != "" || mouth != "")
            Refresh(face).Forget();
    }

    /// <summary>How the clips of a part begin: ..._f201_03 has those of f201-03.</summary>
    string PrefixOf(string part) => part.Length < FACE_LEN ? part
        : $"{(Model.ModelGender == EModelGender.EF ? Female : Male)}{part.AsSpan(part.Length - FACE_LEN, FACE1_LEN)}-{part.AsSpan(part.Length - FACE2_LEN)}_";

    /// <summary>
    /// A name without the mouth marker comes back whole, with the teeth ending and without the
    /// folder.
    /// </summary>
    static string TemplateOf(string mouth, string bare) =>
        bare.IndexOf(MOUTH, StringComparison.Ordinal) is var at and >= 0 ? $"{ANIMTPL}{bare.AsSpan(0, at)}{HEAD}{bare.AsSpan(at + MOUTH.Length)}" : mouth;

    async VeltTask Refresh(AnimHeadCompBase face)
    {
        await face.RefreshBaseTpl();
        // Read after the await, so the state current by then counts. A lastInterval of zero or
        // less never runs out; with 3, an expression begun 2 ago is replayed, one begun 4 ago is
        // not.
        if (Model.GetAttr<AnimHeadData>(EModelAnimHeadState) is { emoteId: not 0 } data && (data.lastInterval <= 0 || ZTimeUtils.FrameTime - data.startTime < data.lastInterval))
            ZModelHelper.PlayFacialByEmoteId(Model, data.emoteId, data.lastInterval);
        else if (Model.GetAttrEmoteInfoEmoteId() > 0)
            GlobalBroker.GetPublisher<RefreshEmoteEvent>().Publish(new(Model));
        else
            face.PlayCurrentState();
    }
}
