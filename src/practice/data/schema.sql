-- Who somebody is outside the game: the accounts of a phone.
create table if not exists hosted_user (
  id text primary key,
  provider text not null,
  account_id text,
  unique (provider, account_id)
);

create table if not exists device (
  id text primary key,
  user_id text,
  previous_user_id text,
  install_id text not null,
  push_token text not null
);

create table if not exists player (
  id text primary key,
  nickname text collate nocase unique,
  avatar text not null default 'default',
  border text not null default 'default',
  xp integer not null default 0,
  is_suspended integer not null default 0,
  has_deposited integer not null default 0,
  is_located integer not null default 0,
  created_at integer not null
);

-- The ways in that belong to a player.
create table if not exists identity (
  user_id text primary key,
  provider text not null,
  player_id text not null references player on delete cascade
);

create table if not exists session (
  id text primary key,
  player_id text not null references player on delete cascade,
  provider text not null,
  refresh_hash text not null unique,
  refresh_until integer not null,
  round integer not null default 0
);

-- The refresh token before the present one, until something of the new pair has been used.
create table if not exists former_refresh (
  session_id text primary key references session on delete cascade,
  refresh_hash text not null
);

-- Everything a player owns is the sum of its rows here. The reason makes sure that nothing is booked twice.
create table if not exists ledger (
  player_id text not null references player on delete cascade,
  reason text not null,
  code text not null,
  quantity integer not null,
  at integer not null,
  primary key (player_id, reason, code)
);

create table if not exists tutorial (
  player_id text not null references player on delete cascade,
  type text not null,
  status text not null,
  primary key (player_id, type)
);

create table if not exists played (
  match_id text not null,
  player_id text not null references player on delete cascade,
  game_id text not null,
  position integer not null,
  player_count integer not null,
  xp integer not null,
  rewards text not null,
  left_at integer,
  played_at integer not null,
  primary key (player_id, match_id)
);

create table if not exists purchase (
  id text primary key,
  player_id text not null references player on delete cascade,
  pack_id text not null,
  offer_id text,
  price integer not null,
  status text not null,
  is_opened integer not null default 0,
  created_at integer not null
);

create table if not exists withdrawal (
  id text primary key,
  player_id text not null references player on delete cascade,
  amount integer not null,
  status text not null,
  is_opened integer not null default 0,
  created_at integer not null
);

create table if not exists ticket (
  player_id text not null references player on delete cascade,
  request_id text not null,
  id text not null,
  type text not null,
  message text not null,
  email text not null,
  created_at integer not null,
  primary key (player_id, request_id)
);

create table if not exists offer (
  player_id text not null references player on delete cascade,
  offer_id text not null,
  offered_at integer,
  claimed_at integer,
  item_id text,
  primary key (player_id, offer_id)
);

-- What the phone's store has sold; kept until the app says that it has dealt with it.
create table if not exists store_purchase (
  id text primary key,
  device_id text not null,
  product_id text not null,
  order_id text not null,
  receipt text not null,
  is_finished integer not null default 0
);

-- How far a player has proved who he is. Kept are verdicts, the birth date and a hash of the phone number, nothing else.
create table if not exists checkpoint (
  player_id text not null references player on delete cascade,
  name text not null,
  status text not null,
  value text,
  reason text,
  primary key (player_id, name)
);
