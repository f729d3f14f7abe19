/*
 * Shows a name label over each listed character that is not IsPlayer, has a loaded model and is
 * near enough to the camera. Each UiFollow event runs Follow, and Show fills the list of labels
 * from the front, with used as the count for this round. Labels are kept for later rounds, so the
 * list grows to the largest number needed at once.
 */
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex.ZUi;

/// <summary>Writes the names of the players around over their heads. Far ones fade.</summary>
public sealed class NameLabels : VeltBehaviour
{
    const float FullUntil = 18, Range = 30, AboveHead = 0.3f;

    /// <summary>Is copied as often as names are needed.</summary>
    [SerializeField] ZSdftText label_ = null!;

    readonly List<ZSdftText> labels = [];
    readonly ZEventHandler follow;
    int used;

    public NameLabels() => follow = new(Follow);

    protected override void Awake()
    {
        label_.Scenode.SetActive(false);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.UiFollow, follow);
    }

    protected override void OnDestroy() => ZWorld.Instance.UnregWorldEvent(EEventLocalType.UiFollow, follow);

    void Follow()
    {
        var last = used;
        used = 0;
        if (CameraManager.Instance.MainCamTrans is { } camera && camera)
            foreach (var id in ZEntityMgr.Instance.CharIdList)
                if (ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(id)) is { IsPlayer: false, Model: { Loaded: true } model } other)
                    Show(other.GetAttr<string>(EAttrType.AttrName), other.GetAttrGoPosition() + Vector3.Up * (model.GetAttrGoNormalHeight() + AboveHead), camera.Position);
        // Hides what the last round showed and this one did not: with 5 before and 3 now, labels 3
        // and 4. Without a camera used stays 0 and all of them go.
        for (var i = used; i < last; i++)
            labels[i].Scenode.SetActive(false);
    }

    void Show(string name, Vector3 place, Vector3 eye)
    {
        // Measured from the camera to the label's place over the head.
        var distance = Vector3.Distance(place, eye);
        if (distance > Range || !ZTransformUtility.WorldToLocalPointInRectangle(place, (RectTransform)Transform, false, out var point, null, null))
            return;
        if (used == labels.Count)
            labels.Add(Instantiate(label_, Transform));
        var label = labels[used++];
        label.Scenode.SetActive(true);
        label.text = name;
        label.Transform.LocalPosition = new(point.X, point.Y, 0);
        // Opaque up to 18, half at 24, since (30 - 24) / 12 is 0.5, and gone at 30. The clamp
        // holds nearer ones at 1.
        label.color = label_.color with { A = Mathf.Clamp01((Range - distance) / (Range - FullUntil)) };
    }
}
