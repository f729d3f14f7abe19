/*
 * Answers which tags a skill effect or a buff has, counting tags above its own. InitAsync loads
 * the parent of each tag; the first question about an id then builds its set from the table row
 * and AddAncestors, and later questions get the same set from a dictionary. InitAsync must
 * therefore run before any question: a set built earlier would lack the parents and be kept until
 * UnInit.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The tags of skill effects and buffs, along with the tags that stand above them.</summary>
public sealed class TagManager : ZSingleton<TagManager>, ILifecycle, IInitAsync
{
    /// <summary>
    /// Also ends the walk upwards: a tag without a row gets this as its parent.
    /// </summary>
    const int NoParent = -1;

    /// <summary>Buffs count the parents of their tags alone.</summary>
    const int SkillAncestors = 10, BuffAncestors = 1;

    readonly Dictionary<int, int> sonFatherTagRelationDict_ = [];
    readonly Dictionary<int, HashSet<int>> skillTagDict_ = [];
    readonly Dictionary<int, HashSet<int>> buffTagDict_ = [];

    public void Init() { }

    public VeltTask InitAsync()
    {
        foreach (var (id, row) in BdTagTableBase.Rows)
            sonFatherTagRelationDict_[id] = row.ParentTag;
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        sonFatherTagRelationDict_.Clear();
        skillTagDict_.Clear();
        buffTagDict_.Clear();
    }

    /// <returns>-1 for a tag without a row</returns>
    public int GetParentTag(int tag) => sonFatherTagRelationDict_.GetValueOrDefault(tag, NoParent);

    /// <summary>Adds the parent of each tag.</summary>
    /// <param name="tags">another set than <paramref name="sonTags"/></param>
    public void GetParentTags(HashSet<int>? sonTags, HashSet<int> tags) => AddAncestors(sonTags, tags, BuffAncestors);

    /// <summary>Adds all that stand above the tags.</summary>
    /// <inheritdoc cref="GetParentTags"/>
    public void GetAllParentTags(HashSet<int>? sonTags, HashSet<int> tags) => AddAncestors(sonTags, tags, SkillAncestors);

    /// <summary>
    /// Hands out the stored set itself, so a caller who changed it would change all later answers.
    /// An id without a row or without tags gives false and is not stored.
    /// </summary>
    public bool TryGetSkillTags(int skillEffectId, [NotNullWhen(true)] out HashSet<int>? tags) => skillTagDict_.TryGetValue(skillEffectId, out tags)
        || SkillEffectTableBase.Rows.TryGetValue(skillEffectId, out var row, false) && TryAdd(skillTagDict_, skillEffectId, row.Tags, SkillAncestors, out tags);

    public bool TryGetBuffTags(int buffConfigId, [NotNullWhen(true)] out HashSet<int>? tags) => buffTagDict_.TryGetValue(buffConfigId, out tags)
        || BuffTableBase.Rows.TryGetValue(buffConfigId, out var row, false) && TryAdd(buffTagDict_, buffConfigId, row.Tags, BuffAncestors, out tags);

    /// <summary>
    /// Also true for a tag above the skill's own: if 5 has the parent 3, a skill with tag 5 has tag
    /// 3 as well.
    /// </summary>
    public bool SkillHasTag(int skillEffectId, int tag) => TryGetSkillTags(skillEffectId, out var tags) && tags.Contains(tag);

    public bool BuffHasTag(int buffConfigId, int tag) => TryGetBuffTags(buffConfigId, out var tags) && tags.Contains(tag);

    /// <summary>
    /// False also for an entity that is not there or has no list of buffs.
    /// </summary>
    public bool EntityBuffHasTag(long uuid, int tag)
    {
        if (ZEntityMgr.Instance.GetEntity(uuid)?.GetAttr<ZList<BuffItem>?>(EAttrLocalType.ENowBuffList) is { } buffs)
            foreach (var buff in buffs)
                if (BuffHasTag((int)buff.BuffBaseId, tag))
                    return true;
        return false;
    }

    bool TryAdd(Dictionary<int, HashSet<int>> known, int id, Int32Array own, int ancestors, [NotNullWhen(true)] out HashSet<int>? tags)
    {
        tags = null;
        if (own.Length == 0)
            return false;
        tags = [.. own];
        // Gets a second copy of the tags, since a set may not grow while it is being enumerated.
        AddAncestors([.. own], tags, ancestors);
        // Add throws for an id that is already there; both callers come here only after they
        // failed to find it.
        known.Add(id, tags);
        return true;
    }

    /// <summary>
    /// With 5 below 3 and 3 below 1, tag 5 adds 3 and 1 if most is 10, but 3 alone if it is 1. Null
    /// adds nothing.
    /// </summary>
    void AddAncestors(HashSet<int>? sonTags, HashSet<int> tags, int most)
    {
        foreach (var tag in sonTags ?? [])
        {
            var parent = GetParentTag(tag);
            // The limit also ends the walk if parents in the table form a circle.
            for (var i = 0; i < most && parent != NoParent; i++)
            {
                tags.Add(parent);
                parent = GetParentTag(parent);
            }
        }
    }
}
