using DAraz.Pool;
using VeltEngine;
using VeltEngine.Behaviors;

namespace Orvex.ZGame;

// The engine's objects that carry the trees are used again, with all that hangs on them.
partial class ZAIMgr
{
    Scenode? aiRoot_, poolRoot_;

    public Scenode GetObject()
    {
        var spare = poolRoot_!.Transform.ChildCount > 0 ? poolRoot_.Transform.GetChild(0).Scenode : new Scenode();
        spare.Transform.SetParent(aiRoot_!.Transform);
        return spare;
    }

    public void ReturnObject(ref Scenode? obj)
    {
        if (poolRoot_ != null && obj != null)
        {
            obj.Transform.SetParent(poolRoot_.Transform);
            // The next to be taken, as it has all that a tree needs.
            obj.Transform.SetAsFirstSibling();
        }
        obj = null;
    }

    void MakeRoots()
    {
        (aiRoot_, poolRoot_) = (new Scenode("AiRoot"), new Scenode("AiPoolRoot"));
        poolRoot_.SetActive(false);
        for (var i = 0; i < Usual; i++)
            preCreateGo();
        VeltObject.DontDestroyOnLoad(aiRoot_);
        VeltObject.DontDestroyOnLoad(poolRoot_);
    }

    void preCreateGo() => new Scenode().Transform.SetParent(poolRoot_!.Transform);

    void DestroyRoots()
    {
        foreach (var root in (ReadOnlySpan<Scenode?>)[poolRoot_, aiRoot_])
            if (root)
                VeltObject.Destroy(root!);
        aiRoot_ = poolRoot_ = null;
    }

    /// <summary>An entity's tree, from the begin of its loading on.</summary>
    public sealed class AINode : IObjPooled
    {
        public Scenode? AIGo;
        public BehaviorTree? BehaviorTree;

        /// <summary>Of the load that is under way; 0 for none.</summary>
        public uint CancelToken;

        public static AINode Rent() => ZObjectPool<AINode>.Shared.Rent();

        public void OnRent()
        {
            AIGo = Instance.GetObject();
            BehaviorTree = AIGo.GetComponent<BehaviorTree>() ?? AIGo.AddComponent<BehaviorTree>();
        }

        public void OnRecycle()
        {
            if (CancelToken != 0)
                cancelSource_?.CancelToken(CancelToken);
            CancelToken = 0;
            if (BehaviorTree is { } tree)
            {
                Disable(tree);
                (tree.Source, tree.HostUuid, BehaviorTree) = (null, 0, null);
            }
            Instance.ReturnObject(ref AIGo);
        }

        public void Recycle() => ZObjectPool<AINode>.Shared.Recycle(this);
    }
}
