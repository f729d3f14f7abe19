namespace COM.Corvane.PC;

sealed class CorvaneSteamInfoModel
{
    public bool isLinked;
    public string? steamId;
}
