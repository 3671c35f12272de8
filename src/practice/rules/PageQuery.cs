namespace Practice.Rules;

/// <summary>Which rows of a long list the app wants. Pages count from 1, and the limit is kept as asked: the app reckons with it.</summary>
public readonly record struct PageQuery(int Page = 1, int Limit = 20)
{
    public object Of<T>(IReadOnlyCollection<T> all)
    {
        if (Page < 1 || Limit < 1)
            throw Refusal.BadInput();
        return new { Items = all.Skip((int)Math.Min((Page - 1L) * Limit, int.MaxValue)).Take(Limit), Total = all.Count };
    }
}
