using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A folder of paths, or a path in one, by a name such as roads/north/bridge.</summary>
[Serializable]
public sealed class TreeElement<T> : IObjPooled where T : TreeData
{
    const char Separator = '/';

    /// <summary>Of the root, which has no name and is not shown.</summary>
    internal const int RootDepth = -1;

    [SerializeField] string fullName_ = "";
    [SerializeField] bool isFold_;
    [SerializeField] bool isRoot_;
    [SerializeField] int depth_ = RootDepth;

    public int ID => fullName_ == "" ? 0 : (int)(ZMisc.Hash33(fullName_) & int.MaxValue);

    public bool IsFold { get => isFold_; set => isFold_ = value; }

    public bool IsRoot { get => isRoot_; set => isRoot_ = value; }

    public bool IsPathWayInfo => !isFold_ && !isRoot_;

    /// <summary>Null for folders, and for a path that nobody has loaded.</summary>
    public T? Data { get; set; }

    public TreeElement<T>? Parent { get; internal set; }

    public ZList<TreeElement<T>>? Children { get; internal set; }

    public bool HasChildren => Children is { Count: > 0 };

    public int Depth => depth_ == RootDepth ? depth_ = getDepth(fullName_) : depth_;

    public string Name
    {
        get => getName(fullName_);
        set
        {
            if (value != Name)
                FullName = fullName_[..^Name.Length] + value;
        }
    }

    /// <summary>All below it goes along.</summary>
    public string FullName
    {
        get => fullName_;
        set
        {
            if (value == fullName_)
                return;
            (fullName_, depth_) = (value, getDepth(value));
            if (HasChildren)
                foreach (var child in Children!)
                    child.FullName = value + Separator + child.Name;
            else if (Data != null)
                Data.FullName = value;
        }
    }

    /// <summary>A copy for another place in the tree, with copies of all below it.</summary>
    public TreeElement<T> Clone(string newFullName, TreeElement<T>? newParent)
    {
        var copy = ZObjectPool<TreeElement<T>>.Shared.Rent();
        (copy.isFold_, copy.FullName, copy.Parent) = (isFold_, newFullName, newParent);
        if (isFold_)
        {
            copy.Children = ZList<TreeElement<T>>.Rent();
            for (var i = 0; i < Children?.Count; i++)
                copy.Children.Add(Children[i].Clone(newFullName + Separator + Children[i].Name, copy));
        }
        else if (Data is ICloneable<T> data)
        {
            copy.Data = data.Clone();
            copy.Data.FullName = newFullName;
        }
        return copy;
    }

    public void OnRent() { }

    /// <summary>Those above and below it are others' affair.</summary>
    public void OnRecycle()
    {
        Unlink();
        (fullName_, isFold_, isRoot_, depth_, Data) = ("", false, false, RootDepth, null);
    }

    public void Recycle() => ZObjectPool<TreeElement<T>>.Shared.Recycle(this);

    internal void Unlink()
    {
        Parent = null;
        if (Children is not { } children)
            return;
        Children = null;
        ZList<TreeElement<T>>.Return(ref children!);
    }

    static string getName(string fullName) => fullName[(fullName.LastIndexOf(Separator) + 1)..];

    int getDepth(string fullName) => fullName == "" || isRoot_ ? RootDepth : fullName.AsSpan().Count(Separator);
}
