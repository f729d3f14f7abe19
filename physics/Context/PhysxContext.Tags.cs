/*
 * Keeps the tags of scene objects by id; only tags other than the default are stored, and GetTag
 * answers the default for an id without an entry.
 */
namespace ZPhysx.Velt;

public static partial class PhysxContext
{
    const string UnsettedTag = "Untagged";

    static readonly Dictionary<ulong, string> sceneObjTags_ = [];

    public static string GetTag(ulong sceneObjectId) => sceneObjTags_.GetValueOrDefault(sceneObjectId, UnsettedTag);

    public static void SetTag(ulong sceneObjectId, string tag)
    {
        if (tag != UnsettedTag)
            sceneObjTags_[sceneObjectId] = string.Intern(tag);
    }

    public static void UnsetTag(ulong sceneObjectId) => sceneObjTags_.Remove(sceneObjectId);
}
