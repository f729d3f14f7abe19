/*
 * Compares what scripts expect of the client's code with the types and functions that exist. The
 * first test binds the registry to an empty script state and examines the names it could not find,
 * after loading the assemblies in which they might be. The second holds the facade's public static
 * methods against a fixed list. Neither needs the running game.
 */
using System.Diagnostics;
using System.Reflection;
using Orvex;
using VeltEngine.Lua;
using Xunit.Abstractions;

namespace Client.Tests;

public sealed class ScriptRegistryTests(ITestOutputHelper output)
{
    /// <summary>
    /// Assemblies are otherwise loaded only when first used, and types in those not yet loaded
    /// would count as missing. Native libraries are passed over, because GetAssemblyName throws on
    /// them.
    /// </summary>
    [Fact]
    public void Scripts_get_every_registered_type_that_exists()
    {
        // The updater has loaded all code packages before scripts start. The server has messages of the same names.
        foreach (var file in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll"))
            if (Path.GetFileName(file) is var name && !name.StartsWith("System.", StringComparison.Ordinal) && name != "VexorServer.dll" && IsManaged(file))
                Assembly.Load(AssemblyName.GetAssemblyName(file));

        using var state = new LuaState(_ => null);
        var start = Stopwatch.GetTimestamp();
        // Binding also sets the static Registry that is read below, so it has to come first.
        ZLuaBinder.onBind(state);
        var time = Stopwatch.GetElapsedTime(start);
        var registry = ZLuaBinder.Registry!;
        // The missing names are only reported, grouped by what stands before their last dot:
        // "DAraz.ZDebug" would appear as ZDebug under DAraz. Math.Max keeps a name without a dot
        // from giving a negative length.
        output.WriteLine($"{registry.Registered} types and delegates registered in {time.TotalMilliseconds:0} ms; {registry.Missing.Count} do not exist:");
        foreach (var module in registry.Missing.GroupBy(name => name[..Math.Max(0, name.LastIndexOf('.'))], name => name[(name.LastIndexOf('.') + 1)..]))
            output.WriteLine($"  {module.Key}: {string.Join(' ', module)}");
        // Two samples that must be found: a plain class, and a generic delegate under the name
        // that scripts use for it.
        Assert.DoesNotContain("DAraz.ZDebug", registry.Missing);
        Assert.DoesNotContain("System.Action_int_bool", registry.Missing);
        // Enumerations and arrays have names of their own there.
        Assert.DoesNotContain(registry.Missing, name => name.StartsWith("System."));

        // A class that was given another namespace than scripts expect would look as if it did not exist. Wrappers are called what they wrap.
        var places = AppDomain.CurrentDomain.GetAssemblies().Where(a => !a.IsDynamic && a.GetName().Name is { } name && name != "VexorServer" && !name.StartsWith("System") && !name.StartsWith("Microsoft"))
            .SelectMany(a => a.GetExportedTypes()).ToLookup(t => t.Name, t => t.FullName);
        // Looks up the last part of each missing name among all exported types. If "A.Foo" is
        // missing while "B.Foo" exists, the line "A.Foo: B.Foo" is reported. A lookup gives an
        // empty sequence for an unknown key, so names that exist nowhere simply drop out.
        var misplaced = registry.Missing.Where(name => !name.Contains(".Wrap.") && places[name[(name.LastIndexOf('.') + 1)..]].Any()).Select(name => $"{name}: {string.Join(' ', places[name[(name.LastIndexOf('.') + 1)..]])}");
        Assert.Empty(misplaced);
    }

    [Fact]
    public void The_facade_has_the_functions_that_scripts_call_by_name()
    {
        // Whoever adds, renames or removes a public static method of LuaAsyncBridge has to change
        // this list too. The order does not matter, as both sides are sorted.
        const string names = """
            Login Logout CharEnter CharExit ClientReqSwitchSceneByTransfer InterruptReqSwitchScene
            CreateInstanceAsync ReleaseInstance PreloadAsset ReleasePreloadAsset PreloadObject ReleasePreloadObject LoadImage AsyncLoadImage ReleaseImage OnLowMemory
            GetFileIntPtr ReleaseIntPtr GetFileString MakeDirectoryExist DeleteDirectoryByPath AddMemoryPressure SetBackgroundLoadingPriority
            GetShareCodeFilePath GetAppScheme SystemCopy OpenDebugLogWindow OnPlaySkill OnServerHotReload OnClientHotReload
            SetEntityRotation SetEntityMove GetBattleResource ChangePlayerWeaponVisible CanPlayerEnterState IsPlayerOnGround IsCanHoldWeapon
            LockTargetOrCancel CancelLockTarget IsPlayerInZone SkillSlotChange SetPlayerWayPoint DiscardPlayerWayPoint ContainerDataChanged
            AddZEntityClientBuff DeleteZEntityClientBuff PlayerAddClientBuffLua PlayerRemoveClientBuffLua GmAddClientBuff GmDelClientBuff
            SetModelVisibleByEntId SetExchangeEntityShow SwitchEntityShowStateForGM BakeMesh AddLocalModel GetFashionDefaultHSVListByFashionId
            CheckVehicleCanSummon CheckCanRideUpInWater GetAllAttrValueByName GetNearPlayerInfoList CheckEntityShowInCameraByConfigId
            BeginTalk EndTalk SetIsOnlyTalkLayer SetHudSwitch RefreshHudSetting SwitchHudGM SetHudNumberClose SetHudNumberSimple SetHudCharTalk SetHudCharEmotion
            UpdatePlayerCameraSpeed LockCamera UnlockCamera GetScreenDistance SetEffectSwitch SetAsyncLoadEffect SetEffectCountMonitor ImportEffectLimitGradeConf
            GetCutsceneIsPlayedOnce PlayCutScene SkipCutScene TakeScreenShot TakeScreenShotByAspect TakeScreenShotByAspectWithRect ReadPhotoToHttp ResizeTextureSizeForAlbum
            ReleaseScreenShot CreatModelSnapshotHead CreatModelSnapshotHalf LoadAnimClip SetCurWeatherTime GetCurWeatherTime24 SetWeatherIsUpdateFromServer
            ColorToHtmlStringRGB TryParseColorHtmlString EncodeHalcyraSuperVipCode SetLantheFont
            """;
        // Overloads appear once for each method, so a second method of a listed name would also
        // fail the comparison.
        Assert.Equal(names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Order(),
            typeof(LuaAsyncBridge).GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly).Select(method => method.Name).Order());
    }

    /// <summary>
    /// Only files with .NET metadata can be loaded as assemblies. The header is read without
    /// loading the file.
    /// </summary>
    static bool IsManaged(string file)
    {
        using var stream = File.OpenRead(file);
        using var reader = new System.Reflection.PortableExecutable.PEReader(stream);
        return reader.HasMetadata;
    }
}
