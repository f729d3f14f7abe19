/*
 * Hands the settings for swinging parts to the ZDynamicBone on the body's object, looked up anew
 * at each call; without a living transform or that component, the calls do nothing.
 */
namespace Orvex.ZGame;

// What swings on the body.
partial class ZModelScenode
{
    ZDynamicBone? Springs => IsThere(trans_) ? go_!.GetComponent<ZDynamicBone>() : null;

    public void SetDynamicBone(bool enable) => Springs?.Apply(enable);

    public void SetDynamicBoneSetCollider(bool enable, ZModelScenodeBase other, Dictionary<string, List<string>> colliders)
    {
        // Both bodies need springs, as the other one's supply the shapes.
        if (Springs is { } own && (other as ZModelScenode)?.Springs is { } shapes)
            own.SetCollider(enable, shapes, colliders);
    }

    public void SetClip(string? clipName) => Springs?.SetClip(clipName);

    public void SetTemplate(string chain, DBJTemplate template) => Springs?.SetTemplate(chain, template);
}
