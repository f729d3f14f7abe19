/*
 * Builds the tables that turn service and method ids into names, and keeps the developer's choice
 * of methods. LoadMethods reads a JSON asset into the name and script tables, then reflects over
 * the live proxies and the notification class, and last fills the rows that are drawn. Recording
 * looks up names and choices here, so nothing is recorded until the loading has got that far.
 * Choices live in filter and are written to Preferences, so they outlast the session.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using DAraz;
using Quilmet.ZRpc;
using VeltEngine;
using ZResource;
using Zservice;

namespace Orvex.Development;

public sealed partial class ProtocolInspectShare
{
    const string MethodFile = "bin/datas/lua_methods_info_4_inspect";

    /// <summary>
    /// Public methods of a proxy that reflection would find but that are not to be listed as calls.
    /// </summary>
    static readonly HashSet<string> noCalls =
    [
        "Uuid", "Name", "ForCs", "ForLua", "Unmarshal", "GetRpc", "IsAttachStub", "SetAttachStub", "GetAttachStubId", "ClearStub", "Equals", "GetHashCode", "GetType", "ToString",
        "HeartBeat", "SetAttachStubId", "GetGitVersion",
    ];

    static readonly HashSet<string> noNotifications =
    [
        "Uuid", "Name", "GetMethodName", "ForCs", "ForLua", "Unmarshal", "OnCallStub", "OnCreateStub", "InitStub", "GetRpc", "Equals", "GetStubId", "GetHashCode", "GetType", "ToString",
    ];

    readonly Dictionary<ulong, string> serviceNames = [];
    /// <summary>
    /// Service id, then method id, to name. Insert drops a message whose ids are not found here.
    /// </summary>
    readonly Dictionary<ulong, Dictionary<uint, string>> methodNames = [];
    readonly Dictionary<ulong, Dictionary<string, LuaMethodInfo>> scriptMethods = [];
    readonly Dictionary<ulong, Dictionary<string, MethodInfo>> compiledMethods = [];
    readonly List<MethodInfo> notifications = [];

    // Methods of one name in two services share their choice.
    readonly Dictionary<string, bool> filter = [];

    public bool IsShown(string method) => filter.GetValueOrDefault(method);

    public void Show(string method, bool isShown)
    {
        filter[method] = isShown;
        // Stored the other way round: 0 is shown and 1 is hidden, as Remember reads it back.
        Preferences.SetInt(method, isShown ? 0 : 1);
    }

    public void ShowAll(Func<bool, bool> choice)
    {
        // Walks a copy, because Show writes to filter inside the loop.
        foreach (var (method, isShown) in filter.ToArray())
            Show(method, choice(isShown));
    }

    async VeltTask LoadMethods()
    {
        if (await ZResLoader.Instance.LoadAssetAsync<LoadedText>(MethodFile, ZCancelSource.NeverCancelToken) is not { } file)
            return;
        try
        {
            // Scoped to the try block, so the document is disposed before the finally block
            // releases the asset it was parsed from.
            using var json = JsonDocument.Parse(file.Bytes);
            ReadMethods(json.RootElement);
            // Needs serviceNames, so it follows ReadMethods. If reading throws, this is skipped
            // and the lists stay empty, though names read before the error remain.
            FindCompiledMethods();
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            ZDebug.LogError(e, "{0} is damaged", MethodFile);
        }
        finally
        {
            ZResLoader.Instance.ReleaseAsset(ref file);
        }
    }

    void ReadMethods(JsonElement root)
    {
        // "services" maps ids to names; the tables themselves are the root's other members, whose
        // names are ids too. IsId passes over "services" in the second loop.
        foreach (var service in root.GetProperty("services").EnumerateObject())
            if (IsId(service.Name, out var id) && service.Value.ValueKind == JsonValueKind.String)
                serviceNames[id] = service.Value.GetString()!;
        foreach (var service in root.EnumerateObject())
        {
            if (!IsId(service.Name, out var id))
                continue;
            var names = methodNames[id] = [];
            var infos = scriptMethods[id] = [];
            var proxyName = service.Value.GetProperty("name").GetString()!;
            foreach (var method in service.Value.GetProperty("methods").EnumerateArray())
            {
                var name = method.GetProperty("name").GetString()!;
                // Read as a double because an index may be written as 3.0, which the integer
                // getters refuse.
                names[(uint)method.GetProperty("index").GetDouble()] = name;
                // The first entry of a name is kept for its return type and parameters. For
                // isToken the member's presence counts, not its value.
                infos.TryAdd(name, new(proxyName, name, method.TryGetProperty("ret", out var ret) ? ret.GetString()! : "",
                    [.. method.GetProperty("params").EnumerateArray().Select(p => new MethodParamInfo(p.GetProperty("name").GetString()!, p.TryGetProperty("isToken", out _)))]));
                Remember(name);
            }
        }
    }

    void FindCompiledMethods()
    {
        var rpc = ZRpcCtrl.Instance;
        foreach (var (id, name) in serviceNames)
        {
            // Asks for the channel by proxy id first and by the service's name second. A service
            // without a proxy gets no compiled methods.
            if ((rpc.GetRpcByProxyId(id) ?? rpc.GetRpc(ZRpcCtrl.GetChannelType(name)))?.GetProxy(id) is not { } proxy)
                continue;
            var methods = compiledMethods[id] = [];
            foreach (var method in MethodsOf(proxy.GetType(), noCalls))
                methods.TryAdd(method.Name, method);
        }
        notifications.AddRange(MethodsOf(typeof(WorldNtfImpl), noNotifications));
        ListMethods();
    }

    /// <summary>
    /// Lazy: a choice is remembered only as the caller walks the result, so it has to be walked to
    /// its end. Property and event accessors are left out as special names.
    /// </summary>
    IEnumerable<MethodInfo> MethodsOf(Type type, HashSet<string> others)
    {
        foreach (var method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance))
            if (!method.IsSpecialName && !others.Contains(method.Name))
            {
                Remember(method.Name);
                yield return method;
            }
    }

    void Remember(string method) => filter[method] = Preferences.GetInt(method) == 0;

    /// <summary>
    /// Digits only: "1052" passes, while "services", "+5", " 5" and numbers too big for a ulong do
    /// not.
    /// </summary>
    static bool IsId(string text, out ulong id) => ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out id);
}
