using Dapper;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Practice.Storage;

/// <summary>The one file of everything that must last. A change is on the disk before its call returns.</summary>
public sealed class Database : IDisposable
{
    /// <summary>Counts the changes of existing tables. A file of another number is set aside like a damaged one: practice starts anew.</summary>
    const int Version = 2;

    // Two servers on one folder would each take the other's matches for cut off, and pay them back.
    readonly FileStream ownership;
    readonly SqliteConnection connection;
    readonly Lock gate = new();
    SqliteTransaction? transaction;
    bool isClosed;

    static Database() => DefaultTypeMap.MatchNamesWithUnderscores = true;

    public Database(string file)
    {
        ownership = new FileStream(file + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        connection = Open(file);
        if (!IsUsable())
        {
            connection.Dispose();
            // What stands in the journal beside it would else find its way into the new one.
            foreach (var part in new[] { "", "-wal", "-shm" }.Where(part => File.Exists(file + part)))
            {
                File.Move(file + part, FormattableString.Invariant($"{file}.{DateTime.UtcNow:yyyyMMddHHmmss}{part}"), overwrite: true);
            }

            connection = Open(file);
        }

        connection.Execute("pragma journal_mode = wal; pragma synchronous = full; pragma foreign_keys = on;");
        connection.Execute(File.ReadAllText(Json.DataPath("schema.sql")) + $"pragma user_version = {Version};");
    }

    public int Execute(string sql, object? values = null)
    {
        lock (gate)
        {
            return Opened.Execute(sql, values);
        }
    }

    public List<T> Query<T>(string sql, object? values = null)
    {
        lock (gate)
        {
            return Opened.Query<T>(sql, values).AsList();
        }
    }

    public T? First<T>(string sql, object? values = null)
    {
        lock (gate)
        {
            return Opened.QueryFirstOrDefault<T>(sql, values);
        }
    }

    /// <summary>All of it or nothing. One inside another belongs to the outer one.</summary>
    public T Transaction<T>(Func<T> changes)
    {
        lock (gate)
        {
            if (transaction is not null)
            {
                return changes();
            }

            using (transaction = Opened.BeginTransaction())
            {
                try
                {
                    var result = changes();
                    transaction.Commit();
                    return result;
                }
                finally
                {
                    transaction = null;
                }
            }
        }
    }

    public void Transaction(Action changes) => Transaction(() =>
    {
        changes();
        return true;
    });

    // A closed connection would open itself again for a late call, while another server may own the file.
    SqliteConnection Opened => isClosed ? throw new ObjectDisposedException(nameof(Database)) : connection;

    bool IsUsable()
    {
        try
        {
            return connection.ExecuteScalar<int>("select count(*) from sqlite_schema") == 0
                || connection.ExecuteScalar<int>("pragma user_version") == Version && connection.ExecuteScalar<string>("pragma quick_check(1)") == "ok";
        }
        catch (SqliteException damage) when (damage.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB)
        {
            return false;
        }
    }

    static SqliteConnection Open(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    public void Dispose()
    {
        lock (gate)
        {
            isClosed = true;
            connection.Dispose();
            ownership.Dispose();
        }
    }
}
