namespace COM.Corvane.PC;

/// <summary>Where an edition was bought decides how it is counted.</summary>
/// <param name="Key">Ends the names of what is kept.</param>
/// <param name="UserAgent">{0} is the application's id, {1} the system.</param>
sealed record AppsflyerFlavour(string Name, string Path, string Key, string UserAgent, string AppId)
{
    public static AppsflyerFlavour? Of(CorvaneInitParam param) =>
        param switch
        {
            { afAppId_PC.Length: > 0 } => new("PC", "nativepc", "native", "VeltGamesLauncher/ ({1})", param.afAppId_PC),
            { afAppId_Steam.Length: > 0 } => new("Steam", "steam", "steam", "Valve/Steam HTTP Client 1.0 ({0})/({1})", param.afAppId_Steam),
            { afAppId_Epic.Length: > 0 } => new("Epic", "epic", "epic", "EpicGamesLauncher/18.7.0 ({1})", param.afAppId_Epic),
            _ => null,
        };
}
