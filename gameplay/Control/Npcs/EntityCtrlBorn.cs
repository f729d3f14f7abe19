namespace Orvex.ZGame;

/// <summary>Appears for as long as the scene's configuration says.</summary>
sealed class EntityCtrlBorn : EntityCtrlTimed
{
    public override bool CheckExit(float deltaTime) => IsOver;

    protected override int DurationOf(IEntityConfig row) => row.BornDuration;
}
