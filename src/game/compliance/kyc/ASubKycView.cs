namespace Game.Compliance;

/// <summary>What the panel shows for one step of the identity check: often a form, sometimes just a few words.</summary>
public abstract partial class ASubKycView : Component
{
    private protected readonly Dictionary<KycFieldErrorKind, KycInputField> fields = [];

    /// <summary>Something was filled in, or taken out again.</summary>
    public event Action? Changed;

    public KycFlowState State { get; private set; }

    /// <summary>The lamp of this step, from 1 on; 0 shows none, 5 is when all is done.</summary>
    public int Lamp { get; private set; }

    public string? WayOn { get; private set; }

    public bool HasWayBack { get; private set; }

    // Of several that were refused together perhaps only one was wrong.
    public virtual bool IsComplete => fields.Values.All(one => one.IsRight) || (fields.Values.Any(one => one.IsMended) && fields.Values.All(one => one.IsPossible));

    /// <summary>The player is about to see it.</summary>
    public virtual void Prepare()
    {
    }

    /// <summary>The next player must find nothing of this one.</summary>
    public virtual void Clear()
    {
        foreach (var field in fields.Values)
            field.Clear();
    }

    /// <summary>Puts the reasons at their fields; false when none of them has one here.</summary>
    public virtual bool Refuse(IReadOnlyDictionary<KycFieldErrorKind, string> reasons)
    {
        var known = reasons.Where(reason => fields.ContainsKey(reason.Key)).ToList();
        foreach (var (kind, reason) in known)
            fields[kind].Refuse(reason);
        RaiseChanged();
        return known.Count > 0;
    }

    public void ForgetRefusals()
    {
        foreach (var field in fields.Values)
            field.ForgetRefusal();
    }

    protected void RaiseChanged() => Changed?.Invoke();

    private protected T Add<T>(KycFieldErrorKind kind, T field)
        where T : KycInputField
    {
        field.Changed += RaiseChanged;
        fields[kind] = field;
        return field;
    }
}
