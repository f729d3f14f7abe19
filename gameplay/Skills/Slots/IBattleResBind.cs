namespace Orvex.ZGame;

/// <summary>Wants to know when what a skill costs has changed.</summary>
public interface IBattleResBind
{
    void OnBattleResChanged();
}
