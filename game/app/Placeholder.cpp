// Until the first rooms of the game stand.
