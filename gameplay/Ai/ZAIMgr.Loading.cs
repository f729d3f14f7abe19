/*
 * Gives entities their behaviour trees and takes them away again. LoadAITree enters a node in
 * aiDict_, prepares its blackboard and has initBehaviorSource find a source: a parked one of the
 * same file name, or else one built from the file. UnLoadAITree stops the tree, parks its source
 * and removes the node. The node's CancelToken tells which load is under way, so that a late one
 * notices that it no longer counts.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.AOT.ZDensepack;
using Orvex.ZAi;
using VeltEngine;
using VeltEngine.Behaviors;
using Zproto;

namespace Orvex.ZGame;

using TreeFile = VeltEngine.Behaviors.TreeData;

// Trees come from files. Those that nobody needs any more wait for the next one with the same mind.
partial class ZAIMgr
{
    const string BYTE_CONFIG_PATH = "bin/ai/";
    const int MostParked = 32;

    /// <summary>The oldest first.</summary>
    readonly LinkedList<TreeSource> aiSourceLinkedList_ = new();

    /// <param name="path">none for the one that the entity is configured with</param>
    public async VeltTask LoadAITree(ZEntity host, string? path, Action? onLoaded)
    {
        var uuid = host.Uuid;
        if (aiDict_ == null)
            return;
        // A node stays in aiDict_ after a failed load as well, so another attempt needs
        // UnLoadAITree first.
        if (aiDict_.ContainsKey(uuid))
        {
            ZDebug.LogError("LoadAITree Uuid = {0} Load Conflict", uuid);
            return;
        }
        var node = AINode.Rent();
        // Entered before the await, so that a second load or an unload finds it while the file is
        // being read.
        aiDict_.Add(uuid, node);
        var tree = node.BehaviorTree!;
        (tree.HostUuid, tree.RestartWhenComplete, tree.StartWhenEnabled) = (uuid, true, false);
        var blackboard = tree.Blackboard as Blackboard;
        tree.Blackboard = blackboard ??= new();
        blackboard.Init(tree);
        // A tree that is used again still has its handler; another would run OnAITreeComplete
        // twice.
        if (tree.EndHandlerCount == 0)
            tree.Ended += OnAITreeComplete;
        var token = node.CancelToken = cancelSource_!.CreateToken();
        try
        {
            await initBehaviorSource(host, path, node, token);
            // Read only after the await, as the switch may have changed meanwhile. The attribute
            // has to be true, and a stored switch must not be false; no stored switch counts as
            // on.
            if (host.GetAttr<bool>(EAttrLocalType.EAiIsEnabled) && (!aiStateDict_!.TryGetValue(uuid, out var isOn) || isOn))
                tree.EnableTree();
            else
                Disable(tree);
            onLoaded?.Invoke();
        }
        catch (OperationCanceledException)
        {
            // The entity has gone meanwhile.
        }
        catch (UnreadableFileException)
        {
            // That has been logged where it was read.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        finally
        {
            // A node that is used again may carry the token of another load by now, which must
            // stay.
            if (node.CancelToken == token)
                node.CancelToken = 0;
            ZCancelSource.ReleaseToken(token);
        }
    }

    /// <returns>false for an entity without a tree</returns>
    public bool UnLoadAITree(ZEntity host)
    {
        // People of the next scene may have the same numbers.
        aiStateDict_?.Remove(host.Uuid);
        if (Find(host.Uuid) is not { } node)
            return false;
        // While a load is under way, or after it failed, there is no source to park.
        if (node.BehaviorTree is { Source: { } source } tree)
        {
            // Stopped while it still has its source, then parted from it, so that a parked source
            // belongs to no tree.
            Disable(tree);
            tree.Source = null;
            source.SaveOrReset();
            aiSourceLinkedList_.AddLast(source);
            // New ones join at the end, so the 33rd pushes out the one that has waited longest.
            if (aiSourceLinkedList_.Count > MostParked)
                aiSourceLinkedList_.RemoveFirst();
        }
        aiDict_!.Remove(host.Uuid);
        return true;
    }

    async VeltTask initBehaviorSource(ZEntity host, string? path, AINode aiNode, uint cancelToken)
    {
        var file = string.IsNullOrEmpty(path) ? host.GetAttr<string>(EAttrLocalType.EAiConfigFile) : path;
        if (string.IsNullOrEmpty(file))
            throw new InvalidOperationException(host.EntType == EEntityType.EntChar
                ? $"没有配置AI Config File，professionId={host.GetAttr<int>(EAttrType.AttrProfessionId)}"
                : $"没有配置AI Config File，Uuid={host.Uuid}, EntType={host.EntType}, EntId={host.EntId}");
        if (Path.IsPathRooted(file) || file.Contains(".."))
            throw new InvalidOperationException($"{file} is no AI file");
        var tree = aiNode.BehaviorTree!;
        for (var parked = aiSourceLinkedList_.First; parked != null; parked = parked.Next)
            if (parked.Value.Name == file)
            {
                // Off the list once it is handed out, or a second tree could get the same source.
                aiSourceLinkedList_.Remove(parked);
                tree.Source = parked.Value;
                return;
            }
        TreeFile? data;
        // Cancellation passes through unchanged; other failures become the exception that
        // LoadAITree drops without logging again.
        try
        {
            data = await ZDensepack.DeserializeAsync<TreeFile>(BYTE_CONFIG_PATH + file, cancelToken);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            throw new UnreadableFileException();
        }
        // The node may have been given back while the file was read; its token then differs, and
        // its tree must not be touched.
        if (aiNode.CancelToken != cancelToken)
            throw ZCancelSource.CancelException;
        var source = new TreeSource(tree) { Name = file, Data = data ?? throw new InvalidDataException($"{file} holds no tree") };
        try
        {
            source.Build(true);
        }
        catch (Exception e)
        {
            throw new InvalidDataException($"{file}: {e.Message}", e);
        }
        // Set only after Build has succeeded, so a broken file leaves nothing to be parked.
        tree.Source = source;
        source.SaveOrReset();
    }

    sealed class UnreadableFileException : Exception;
}
