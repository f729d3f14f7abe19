namespace Orvex.ZGame;

public partial class ZShowDataSourceTotal
{
    /// <summary>
    /// Records that were written with the same shared part get the same object. A number without a part ends the work with an error:
    /// the file is damaged.
    /// </summary>
    public void FillShareData()
    {
        foreach (var sources in new[] { SkillDict, BuffDict, BulletDict })
            foreach (var source in sources.Values)
                source.FillShareData(Share);
        foreach (var source in ClipDict.Values)
            source.FillShareData(Share);
        foreach (var states in new[] { BaseStateDict, UpperStateDict })
            foreach (var source in states.Values.SelectMany(s => s.Values))
                source.FillShareData(Share);
    }
}
