namespace Practice.Tests;

public static class Poll
{
    /// <summary>Asks again until the answer is as wanted, for a few seconds.</summary>
    public static async Task<T> UntilAsync<T>(Func<Task<T>> ask, Func<T, bool> isWanted)
    {
        for (var tries = 0; ; tries++)
        {
            var answer = await ask();
            if (isWanted(answer) || tries == 100)
                return isWanted(answer) ? answer : throw new TimeoutException($"Still {answer}");
            await Task.Delay(50);
        }
    }
}
