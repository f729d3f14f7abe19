using VexorServer.Fights;
using Zproto;

namespace VexorServer.World;

// Some skills cost energy, which comes back with time.
public sealed partial class Player
{
    /// <summary>Numbers of what there is, and of the most that there can be.</summary>
    const int Present = 1, Most = 7;

    const int FullEnergy = 100, Regained = 5;
    const long RegainMs = 1000;

    int strength;
    long regainedAt;

    bool CanPay(SkillRule skill) => strength >= skill.Cost;

    void Pay(SkillRule skill)
    {
        if (skill.Cost > 0)
            SetStrength(strength - skill.Cost);
    }

    void Regain()
    {
        if (strength == FullEnergy || IsDead || Scene.Now < regainedAt + RegainMs)
            return;
        regainedAt = Scene.Now;
        SetStrength(Math.Min(strength + Regained, FullEnergy));
    }

    void SetStrength(int value)
    {
        Set(EAttrType.AttrFightResourceIds, [Present, Most]);
        Set(EAttrType.AttrFightResources, [strength = value, FullEnergy]);
    }
}
