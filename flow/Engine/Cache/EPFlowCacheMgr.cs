using DAraz;
using EPSerialize;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>Reads each flow file once, and keeps all that flows are made of for the next ones. For the main thread.</summary>
public sealed partial class EPFlowCacheMgr
{
    readonly Dictionary<string, EPFlow> flowTemplates = [];

    public static EPFlowCacheMgr Instance { get; } = new();

    /// <summary>What a file says, never played itself; null when there is none.</summary>
    public async VeltTask<EPFlow?> GetTemplateFlowAsync(string address, uint token)
    {
        if (flowTemplates.TryGetValue(address, out var known))
            return known;
        try
        {
            if (await EPSerializerMgr.Instance.GetPlenaform().DeserializeByPathAsync(address, token, false) is not { } template)
                return null;
            template.address = address;
            flowTemplates.TryAdd(address, template);
            return template;
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, $"[EPFlow] {address} cannot be read: {e.Message}");
            throw;
        }
    }

    public async VeltTask<EPFlow?> CreateFlowAsync(string? address, uint token) =>
        !string.IsNullOrEmpty(address) && await GetTemplateFlowAsync(address, token) is { } template ? CreateFlowByTemplate(template) : null;

    /// <summary>Only of files that have been loaded.</summary>
    public T? GetTemplateFlow<T>(string path) where T : EPFlow => flowTemplates.GetValueOrDefault(path) as T;

    /// <inheritdoc cref="GetTemplateFlow{T}"/>
    public T? CreateFlow<T>(string? path) where T : EPFlow =>
        !string.IsNullOrEmpty(path) && GetTemplateFlow<T>(path) is { } template ? CreateFlowByTemplate(template) : null;

    public T CreateFlowByTemplate<T>(T template) where T : EPFlow
    {
        var flow = Alloc(template);
        flow.SetResObject(template);
        flow.address = template.address;
        flow.OnRent();
        return flow;
    }

    public void FreeFlow(EPFlow flow)
    {
        flow.OnRecycle();
        Free(flow);
    }

    public void Reset()
    {
        flowTemplates.Clear();
        foreach (var pool in objectPool.Values)
            pool.Clear();
    }
}
