/*
 * Keeps one LocalSaveScope each for the device, the environment, the account and the character,
 * with folders nested in that order. Init checks the version of the saved files and opens the
 * first two; the account comes next, and the character last, since its folder lies in the
 * account's. Closing runs the other way and saves before it drops anything. The scopes are static
 * fields, and ScopeOf picks among them for the typed reads and writes.
 */
using System.Globalization;
using DAraz;
using Orvex.Core;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>
/// Small values that are kept on the device, by key and version, in four scopes. A scope that is not loaded holds nothing
/// and takes nothing. For the main thread.
/// </summary>
public static partial class LocalUserDataManager
{
    /// <summary>
    /// Raising this makes the next Init delete the whole save folder, the values of every scope
    /// included.
    /// </summary>
    const int VERSION = 1;
    const string VERSIONKEY = "LOCALSAVE";

    static LocalSaveScope? device_;
    static LocalSaveScope? env_;
    static LocalSaveScope? account_;
    static LocalSaveScope? character_;
    static string accountFolder_ = "";

    static string SaveFolder => Path.Combine(Application.PersistentDataPath, "localsave");

    /// <summary>
    /// Worked out anew at each use, while a scope that is open stays with the folder it was given.
    /// An environment other than Preview and Test uses Env1.
    /// </summary>
    static string EnvFolder => Path.Combine(SaveFolder, GameContext.Environment switch
    {
        GameContext.GameEnvironment.Preview => "Env2",
        GameContext.GameEnvironment.Test => "Env3",
        _ => "Env1",
    });

    public static void Init()
    {
        if (Preferences.GetInt(VERSIONKEY) != VERSION)
        {
            // With the stored number lost, the mismatch says nothing about the age of the files,
            // so they stay and only the number is written again.
            if (!Preferences.IsLost(VERSIONKEY))
                DeleteLocalSaveDirectory();
            Preferences.SetInt(VERSIONKEY, VERSION);
            // Lost in a crash, it would cost all settings at the next start.
            Preferences.Save();
        }
        // Opened after the version check, because that may delete the folder both of them use.
        device_ = new(SaveFolder);
        env_ = new(EnvFolder);
    }

    public static void InitAccountLocalUserData(string? accountId)
    {
        // An id that gives no folder name changes nothing: the account and folder set before stay
        // as they are.
        if (FolderName.Of(accountId) is not { } name)
        {
            ZDebug.LogError("[LocalUserDataManager] 初始玩家AccountId为Null !!!!");
            return;
        }
        accountFolder_ = Path.Combine(EnvFolder, name);
        account_ = new(accountFolder_);
    }

    /// <summary>Needs an account, whose folder it uses.</summary>
    public static void InitCharacterLocalUserData(uint charId)
    {
        if (accountFolder_.Length > 0)
            character_ = new(Path.Combine(accountFolder_, charId.ToString(CultureInfo.InvariantCulture)));
        else
            ZDebug.LogError("[LocalUserDataManager] no account for character {0}", charId);
    }

    public static void UnInitCharacterLocalUserData()
    {
        // Must come before the reference is dropped, or unsaved changes go with it. It saves all
        // loaded scopes, not only the character's.
        Save();
        character_ = null;
    }

    public static void UnInitAccountLocalUserData()
    {
        // This also saves the account, so account_ can be dropped right after it.
        UnInitCharacterLocalUserData();
        account_ = null;
    }

    public static void UnInit()
    {
        UnInitAccountLocalUserData();
        env_ = device_ = null;
    }

    public static void Save()
    {
        SaveCharacterInfo();
        SaveAccountInfo();
        SaveEnvInfo();
        SaveDeviceInfo();
    }

    public static void SaveCharacterInfo() => character_?.Save();

    public static void SaveAccountInfo() => account_?.Save();

    public static void SaveEnvInfo() => env_?.Save();

    public static void SaveDeviceInfo() => device_?.Save();

    /// <summary>The files follow with the next save.</summary>
    public static void ClearAll()
    {
        // Scopes that are not loaded are skipped, so the files of other accounts and characters
        // keep their values.
        ClearCharacterSaveInfo();
        ClearAccountSaveInfo();
        ClearEnvSaveInfo();
        ClearDeviceSaveInfo();
    }

    public static void ClearCharacterSaveInfo() => character_?.Clear();

    public static void ClearAccountSaveInfo() => account_?.Clear();

    public static void ClearEnvSaveInfo() => env_?.Clear();

    public static void ClearDeviceSaveInfo() => device_?.Clear();

    /// <summary>Logs the keys with several values, be it in one scope or in different ones; the environment's don't count.</summary>
    public static void checkRepeatSaveKey()
    {
        LocalSaveScope?[] scopes = [device_, account_, character_];
        // An unloaded scope adds no keys. A key held by both device and account counts 2 and is
        // logged.
        foreach (var (key, count) in scopes.SelectMany(scope => scope?.Keys ?? []).CountBy(key => key))
            if (count > 1)
                ZDebug.LogError($"LocalUserDataManager repeat key : {key}, value : {count}");
    }

    /// <summary>
    /// Null stands both for a scope that is not loaded and for a number outside the enum; callers
    /// treat the two alike.
    /// </summary>
    static LocalSaveScope? ScopeOf(LocalUserDataType type) => type switch
    {
        LocalUserDataType.Device => device_,
        LocalUserDataType.Env => env_,
        LocalUserDataType.Account => account_,
        LocalUserDataType.Character => character_,
        _ => null,
    };

    static void DeleteLocalSaveDirectory()
    {
        // Input, output and access errors are logged and go no further, so that Init can still
        // open the scopes.
        try
        {
            ZDirectory.DeleteDirectorySafely(SaveFolder);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.LogError("LocalUserDataManager deleteLocalSaveDirectory :" + e);
        }
    }
}
