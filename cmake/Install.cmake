# cmake --install build/release --prefix FOLDER: the game as players keep it. FOLDER may be carried anywhere afterwards.
set(game lib/thornwake-island)
install(TARGETS thornwake DESTINATION ${game})
install(FILES ${made}/files.txt DESTINATION ${game}/assets)
foreach(folder pictures sounds fonts shaders content localization)
    install(DIRECTORY ${made}/${folder}/ DESTINATION ${game}/assets/${folder})
endforeach()
install(CODE "
    set(programs \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}/bin\")
    file(MAKE_DIRECTORY \"\${programs}\")
    file(CREATE_LINK ../${game}/thornwake \"\${programs}/thornwake-island\" SYMBOLIC)")

install(FILES assets/thornwake-island.desktop DESTINATION share/applications)
foreach(size 16 32 48 64 128 256)
    install(FILES ${made}/pictures/icon_${size}.png RENAME thornwake-island.png DESTINATION share/icons/hicolor/${size}x${size}/apps)
endforeach()
