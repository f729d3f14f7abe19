namespace Orvex.ZGame;

public partial class ZShowDataSourceTotal
{
    IEnumerable<ZShowDataSourceRuntime> Sources =>
        [
            .. SkillDict!.Values, .. BuffDict!.Values, .. BulletDict!.Values, .. ClipDict!.Values,
            .. BaseStateDict!.Values.SelectMany(states => states.Values), .. UpperStateDict!.Values.SelectMany(states => states.Values),
        ];

    /// <summary>
    /// Records that were written with the same shared part get the same object. A number without a part ends the work with an error:
    /// the file is damaged.
    /// </summary>
    public void FillShareData()
    {
        foreach (var source in Sources)
            source.FillShareData(Share!);
    }

    /// <summary>The way back, for writing: equal parts are stored once.</summary>
    /// <exception cref="OverflowException">There are too many different parts.</exception>
    public void ShareData()
    {
        var pools = new ShowDataPools();
        // Several states may show the same.
        foreach (var source in Sources.Distinct())
            source.ShareData(pools);
        Share = pools.ToShare();
    }
}
